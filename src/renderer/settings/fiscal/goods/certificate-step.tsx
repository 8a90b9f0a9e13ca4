/*
 * Renders the certificate step: a panel with explanations, and below it one main button whose role
 * follows the form. While the form is open the button uploads the draft; once it is closed the
 * button goes to the next step or, on the last one, saves and finishes. The upload comes from
 * `form`, navigation and the busy flag from `moves`.
 */
import { ArrowRight, ShieldCheck, Upload } from 'lucide-react';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { CertificatePanel } from '../certificate/certificate-panel.tsx';
import type { CertificateForm, CertificateTexts } from '../certificate/use-certificate-form.ts';
import { Explanation, WithExplanations } from '../wizard/explanation.tsx';
import { StepButtons } from '../wizard/step-buttons.tsx';
import type { StepMoves } from './wizard-steps.ts';

interface CertificateStepProps {
  form: CertificateForm;
  /**
   * `isSaving` has to follow the same `Saving` that the form was given, or the upload button would
   * not show that its own upload is running.
   */
  moves: StepMoves;
}

export function CertificateStep({ form, moves }: CertificateStepProps) {
  // The introduction to certificates goes away once one is installed, while the security notes
  // stay.
  const explanations = (
    <>
      {!form.isInstalled && <AboutCertificates />}
      <Explanation title="🔒 Segurança do Certificado:">
        <ul>
          <li>O certificado e a senha são armazenados criptografados</li>
          <li>Mantenha um backup do arquivo .pfx</li>
          <li>Renove o certificado antes do vencimento</li>
        </ul>
      </Explanation>
    </>
  );
  return (
    <>
      <SectionCard icon={ShieldCheck} title="Certificado Digital A1">
        <WithExplanations explanations={explanations}>
          <CertificatePanel form={form} />
        </WithExplanations>
      </SectionCard>
      <StepButtons onBack={moves.back}>
        <MainButton form={form} moves={moves} />
      </StepButtons>
    </>
  );
}

function MainButton({ form, moves }: CertificateStepProps) {
  // The open form is checked before `isLast`, so without an installed certificate the main button
  // can only upload, even on the last step. The form's `onSaved` just empties the draft; the
  // button changes its role when the stored record reports an active certificate.
  if (form.isOpen) {
    return (
      <SaveButton
        icon={<Upload />}
        busy={moves.isSaving && (form.isInstalled ? 'Atualizando...' : 'Enviando...')}
        disabled={!form.isComplete}
        onSave={form.uploadCertificate}
      >
        {form.isInstalled ? 'Atualizar Certificado' : 'Enviar Certificado'}
      </SaveButton>
    );
  }
  // A closed form has no chosen file waiting, so an earlier step moves on with `next` alone. The
  // last step still calls `saveAndGoOn`, because finishing the setup goes through a save.
  return moves.isLast ? (
    <SaveButton loading={moves.isSaving} onSave={moves.saveAndGoOn}>
      Finalizar Configuração
    </SaveButton>
  ) : (
    <Button variant="primary" icon={<ArrowRight />} onClick={moves.next}>
      Próximo
    </Button>
  );
}

function AboutCertificates() {
  return (
    <>
      <Explanation title="🔐 O que é o Certificado Digital A1?">
        <p>É um arquivo que funciona como a assinatura digital da empresa, obrigatório para emitir NF-e e NFC-e.</p>
        <p className="flex flex-wrap gap-x-4">
          <span>
            <b>📄 Formato:</b> .pfx ou .p12
          </span>
          <span>
            <b>⏰ Validade:</b> 1 ano
          </span>
        </p>
      </Explanation>
      <Explanation title="Como obter o Certificado A1:">
        <ol className="list-decimal pl-5">
          <li>Compre o certificado em uma Autoridade Certificadora</li>
          <li>Faça a validação de identidade, por videochamada ou presencial</li>
          <li>Após a aprovação, baixe o arquivo .pfx ou .p12</li>
          <li>Guarde a senha em local seguro</li>
        </ol>
      </Explanation>
    </>
  );
}

/**
 * `saved` and `failure` are pairs of title and text, in that order; `failure` is spread into the
 * arguments of `refusalToast`.
 */
export const certificateTexts: CertificateTexts = {
  fileLabel: (isInstalled) => (isInstalled ? 'Atualizar Certificado' : 'Selecionar Arquivo do Certificado'),
  passwordPlaceholder: 'Digite a senha do certificado',
  passwordHint: 'Senha que você definiu ao gerar/baixar o certificado',
  passwordMissing: 'Informe a senha do certificado',
  cancel: '← Cancelar alteração',
  saved: ['✅ Certificado salvo!', 'Certificado A1 instalado com sucesso'],
  failure: ['Erro ao salvar certificado', 'Erro ao processar certificado'],
};
