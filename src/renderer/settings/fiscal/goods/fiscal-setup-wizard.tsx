/*
 * Walks a goods company through its fiscal setup, with one step on screen at a time. The stored
 * settings and the registry's answer feed the forms, and the forms in turn feed the progress
 * figure and the open step. One saving object serves the basics, certificate and municipal forms,
 * so a save begun in one makes the others busy too. The basics save also carries the changed CSC
 * pair and then moves the wizard on.
 */
import { useState } from 'react';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { refusalToast } from '../../frame/failure-toasts.ts';
import { useCertificateForm } from '../certificate/use-certificate-form.ts';
import { MunicipalStep } from '../municipal/municipal-step.tsx';
import { type MunicipalTexts, useMunicipalForm } from '../municipal/use-municipal-form.ts';
import { type FiscalSetup, refreshFiscalSetup } from '../wizard/fiscal-setup.ts';
import { saveFiscalStep } from '../wizard/save-fiscal-step.ts';
import { WizardHeader } from '../wizard/wizard-header.tsx';
import { basicsBody, basicsValuesOf, differsFromStored } from './basics-form.ts';
import { CertificateStep, certificateTexts } from './certificate-step.tsx';
import { CompanyStep } from './company-step.tsx';
import { CscStep } from './csc-step.tsx';
import { FiscalTest } from './fiscal-test.tsx';
import { useCompanyFiscalData } from './use-company-fiscal-data.ts';
import { useCscForm } from './use-csc-form.ts';
import { type FiscalWizardStep, fiscalSetupProgress, fiscalWizardSteps, STEP_LABELS } from './wizard-steps.ts';

/** For a company that issues notes for goods. It holds every step's form, so that going back loses nothing typed. */
export function FiscalSetupWizard(setup: FiscalSetup) {
  const { company, stored } = setup;
  const registry = useCompanyFiscalData(company);
  const saving = useSave();
  const basics = useForm({
    initial: basicsValuesOf(setup, registry.data?.inscricao_estadual),
    followsRecord: true,
    check: (values) => ({ body: basicsBody(values, stored), errors: {} }),
  });
  const certificate = useCertificateForm(stored, saving, certificateTexts);
  const csc = useCscForm(stored);
  const municipal = useMunicipalForm(stored, saving, municipalTexts);

  const [chosenStep, setStep] = useState<FiscalWizardStep>('empresa');
  const steps = fiscalWizardSteps(company);
  // The list of steps depends on the company, so the chosen step can drop out of it. indexOf then
  // gives -1, which becomes 0, and the first step shows.
  const position = Math.max(steps.indexOf(chosenStep), 0);
  const step = steps[position];
  // Beyond either end the lookup gives undefined and the choice stays as it is: with three steps,
  // moving on from position 2 reads steps[3] and goes nowhere.
  const move = (by: number) => setStep(steps[position + by] ?? chosenStep);

  function saveFiscalBasics() {
    if (!basics.validate()) return;
    void saving.run({
      async write() {
        // The CSC pair travels in the same save as the basics. markSaved waits for that save, so
        // one that throws leaves the typed CSC unmarked.
        await saveFiscalStep(basics, stored, csc.changedPair());
        csc.markSaved();
      },
      success: ['✅ Configuração salva!', 'Dados fiscais salvos com sucesso'],
      failure: refusalToast('Erro ao salvar', 'Erro ao salvar configuração'),
      refresh: refreshFiscalSetup,
      // move still holds the position of the render in which the save was started, so it goes one
      // step on from there.
      onSaved() {
        csc.close();
        move(1);
      },
    });
  }

  // The stored record is an old one when its read after a save has failed; the form knows what it saved.
  const isChanged = differsFromStored(basics.values, setup) || Object.keys(basics.changes()).length > 0;
  // Four items count 25 each: a CNPJ and a typed state registration, with neither certificate nor
  // CSC, make 50. At 0 the configuration test isn't offered in the header.
  const percent = fiscalSetupProgress(setup, basics.values, csc.values);
  const moves = {
    isLast: position === steps.length - 1,
    isSaving: saving.isSaving,
    back: () => move(-1),
    next: () => move(1),
    saveAndGoOn: saveFiscalBasics,
  };
  return (
    <>
      <WizardHeader
        title="Configurações Fiscais"
        percent={percent}
        percentWord="concluído"
        steps={steps.map((key) => STEP_LABELS[key])}
        current={position}
      >
        {percent > 0 && <FiscalTest />}
      </WizardHeader>
      {step === 'empresa' && <CompanyStep form={basics} registry={registry} isChanged={isChanged} moves={moves} />}
      {step === 'certificado' && <CertificateStep form={certificate} moves={moves} />}
      {step === 'csc' && <CscStep form={csc} uf={registry.data?.uf} moves={moves} />}
      {step === 'nfse' && (
        <MunicipalStep form={municipal} city={registry.data?.municipio} uf={registry.data?.uf} onBack={moves.back} />
      )}
    </>
  );
}

const municipalTexts: MunicipalTexts = {
  note: 'Usa o mesmo certificado A1 já configurado acima. A NFS-e é emitida automaticamente pros itens de serviço quando uma venda misturar produto e serviço (ex: peça + mão de obra).',
  saved: ['✅ Configuração salva!', 'NFS-e configurada. Você já pode emitir.'],
  failure: ['Erro ao salvar', 'Erro ao salvar configuração de NFS-e'],
};
