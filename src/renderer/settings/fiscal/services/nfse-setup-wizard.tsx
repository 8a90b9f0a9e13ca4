/*
 * Leads a company that issues only service notes through three fixed steps: tax basis, certificate
 * and municipal data. The three forms live in the wizard, above the steps that show them, so their
 * contents outlast a change of step. They share one saving object, and with it one busy state.
 * Saving the general data moves the wizard on, while the certificate step has a separate button
 * for that once its form is closed.
 */
import { ArrowRight, Building2, FileText, ShieldCheck, Upload } from 'lucide-react';
import { useState } from 'react';
import type { Empresa } from '../../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../../data/cpf-and-phone.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { type FormFields, useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { refusalToast } from '../../frame/failure-toasts.ts';
import { CertificatePanel } from '../certificate/certificate-panel.tsx';
import {
  type CertificateForm,
  type CertificateTexts,
  useCertificateForm,
} from '../certificate/use-certificate-form.ts';
import { MunicipalStep } from '../municipal/municipal-step.tsx';
import { type MunicipalTexts, useMunicipalForm } from '../municipal/use-municipal-form.ts';
import { CompanyFact, CompanyFacts } from '../wizard/company-facts.tsx';
import { Explanation, WithExplanations } from '../wizard/explanation.tsx';
import { type FiscalSetup, refreshFiscalSetup } from '../wizard/fiscal-setup.ts';
import { saveFiscalStep } from '../wizard/save-fiscal-step.ts';
import { StepButtons } from '../wizard/step-buttons.tsx';
import { type TaxBasis, taxBasisOf } from '../wizard/tax-basis.ts';
import { TaxBasisFields } from '../wizard/tax-basis-fields.tsx';
import { WizardHeader } from '../wizard/wizard-header.tsx';

/**
 * The labels are also the step's identity: the state, the comparisons below and the header use the
 * same strings. Rewording one means changing it in each of those places, and the literal types
 * make the compiler point them out. Their order is the order shown in the header.
 */
const NFSE_SETUP_STEPS = ['Dados gerais', 'Certificado A1', 'NFS-e Municipal'] as const;

/** For a company that issues service notes alone: it needs neither state registration nor CSC. */
export function NfseSetupWizard({ company, stored }: FiscalSetup) {
  const [step, setStep] = useState<(typeof NFSE_SETUP_STEPS)[number]>('Dados gerais');
  const saving = useSave();
  const general = useForm({
    initial: taxBasisOf({ company, stored }),
    followsRecord: true,
    // The values are the body as they stand, and no errors are reported. That is why the save
    // below doesn't call validate first.
    check: (values) => ({ body: values, errors: {} }),
  });
  const certificate = useCertificateForm(stored, saving, certificateTexts);
  const municipal = useMunicipalForm(stored, saving, municipalTexts);

  // No success text is passed, unlike in the municipal save; the change of step is what shows that
  // it worked.
  const saveNfseGeneralData = () =>
    saving.run({
      write: () => saveFiscalStep(general, stored),
      failure: refusalToast('Erro ao salvar', 'Erro'),
      refresh: refreshFiscalSetup,
      // Handed over as a callback so that the step changes after the save and not when it starts.
      onSaved: () => setStep('Certificado A1'),
    });

  // In the certificate step one button takes the other's place. While the certificate form is open
  // the button uploads, and it is disabled until the form is complete; otherwise it leads on to
  // the municipal data. The upload knows nothing of the steps, so it can't move the wizard by
  // itself. City and state come from the company's own record here, with no lookup in the public
  // register.
  return (
    <>
      <WizardHeader
        title="NFS-e — Nota Fiscal de Serviços Eletrônica"
        percent={nfseSetupProgress(certificate.isInstalled, municipal.values.inscricao_municipal)}
        percentWord="configurado"
        steps={NFSE_SETUP_STEPS}
        current={NFSE_SETUP_STEPS.indexOf(step)}
      />
      {step === 'Dados gerais' && (
        <>
          <GeneralSections company={company} form={general} />
          <StepButtons>
            <SaveButton loading={saving.isSaving} onSave={saveNfseGeneralData}>
              Salvar e Continuar
            </SaveButton>
          </StepButtons>
        </>
      )}
      {step === 'Certificado A1' && (
        <>
          <CertificateSection form={certificate} />
          <StepButtons onBack={() => setStep('Dados gerais')}>
            {certificate.isOpen ? (
              <SaveButton
                icon={<Upload />}
                busy={saving.isSaving && 'Enviando...'}
                disabled={!certificate.isComplete}
                onSave={certificate.uploadCertificate}
              >
                Enviar Certificado
              </SaveButton>
            ) : (
              <Button variant="primary" icon={<ArrowRight />} onClick={() => setStep('NFS-e Municipal')}>
                Próximo
              </Button>
            )}
          </StepButtons>
        </>
      )}
      {step === 'NFS-e Municipal' && (
        <MunicipalStep
          form={municipal}
          city={company.cidade}
          uf={company.estado}
          onBack={() => setStep('Certificado A1')}
        />
      )}
    </>
  );
}

/** Regime and environment, the first third, always have a value. */
function nfseSetupProgress(hasCertificate: boolean, inscricaoMunicipal: string): number {
  // The parts are 34, 33 and 33, so that they add up to exactly 100. With a certificate but no
  // municipal registration the figure is 67. The registration counts as soon as it is typed,
  // before it is saved.
  return 34 + (hasCertificate ? 33 : 0) + (inscricaoMunicipal ? 33 : 0);
}

function GeneralSections({ company, form }: { company: Empresa; form: FormFields<TaxBasis> }) {
  return (
    <>
      <SectionCard icon={Building2} title="Empresa">
        <CompanyFacts>
          <CompanyFact label="CNPJ" value={formatCpfCnpj(company.cnpj ?? '') || '—'} />
          <CompanyFact label="Razão Social" value={company.nome} />
        </CompanyFacts>
      </SectionCard>
      <SectionCard
        icon={FileText}
        title="Configurações Fiscais"
        description="A NFS-e é emitida diretamente pelo Sistema Nacional NFS-e (governo federal) usando seu certificado A1. Não é necessário Inscrição Estadual nem CSC — apenas as configurações municipais abaixo."
      >
        <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
          <TaxBasisFields values={form.values} onChange={form.change} environmentHints={environmentHints} />
        </div>
      </SectionCard>
    </>
  );
}

function CertificateSection({ form }: { form: CertificateForm }) {
  // What an A1 certificate is gets explained only until one is installed. The advice on keeping a
  // backup stays, since it matters afterwards too.
  const explanations = (
    <>
      {!form.isInstalled && (
        <Explanation title="O que é o Certificado Digital A1?">
          Arquivo eletrônico (.pfx ou .p12) que assina digitalmente as NFS-e. Obtenha em Serasa, Certisign ou outra
          Autoridade Certificadora.
        </Explanation>
      )}
      <Explanation>
        O certificado é <b>criptografado</b> antes de ser armazenado. Mantenha uma cópia de backup em local seguro.
      </Explanation>
    </>
  );
  return (
    <SectionCard icon={ShieldCheck} title="Certificado Digital A1">
      <WithExplanations explanations={explanations}>
        <CertificatePanel form={form} />
      </WithExplanations>
    </SectionCard>
  );
}

/**
 * One hint for each environment, so that the user sees whether notes issued there count for tax
 * before choosing. The keys are what TaxBasisFields receives, so they aren't free to be renamed
 * here alone.
 */
const environmentHints = {
  homologacao: (
    <>
      Ambiente de testes — NFS-e emitidas aqui <b>não têm valor fiscal</b>.
    </>
  ),
  producao: (
    <>
      Produção — NFS-e emitidas aqui <b>têm valor fiscal</b>.
    </>
  ),
};

const certificateTexts: CertificateTexts = {
  // The label is a function by its type; this wizard ignores any argument and gives the same label
  // each time.
  fileLabel: () => 'Arquivo do Certificado',
  passwordPlaceholder: 'Senha do certificado',
  passwordMissing: 'Informe a senha',
  cancel: '← Cancelar',
  saved: 'Certificado salvo!',
  failure: ['Erro no certificado', 'Erro ao processar'],
};

/**
 * The first text of each pair is the toast's title and the second its message. The note is shown
 * at the top of the municipal step.
 */
const municipalTexts: MunicipalTexts = {
  note: 'O código IBGE do município é lido automaticamente do cadastro da empresa. A alíquota ISS e a inscrição municipal são fornecidas pela prefeitura / contador.',
  saved: ['NFS-e configurada!', 'Configuração salva. Você já pode emitir NFS-e.'],
  failure: ['Erro ao salvar', 'Erro'],
};
