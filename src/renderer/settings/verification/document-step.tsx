/*
 * Shows one document of the verification and the ways to send it to the gateway's portal. The
 * status picks a message, and where a link can be used it comes with buttons to open it, copy it
 * or share it by message. Nothing is uploaded here: the status changes when the parent passes in a
 * newly read document, and an approved one unlocks the button to the next step.
 */
import { ArrowRight, Copy, ExternalLink, MessageCircle } from 'lucide-react';
import { copyText } from '../../data/copy-text.ts';
import { openOutside } from '../../data/open-outside.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { StatusBox, StepFrame, type StepPlace } from './step-frame.tsx';
import type { VerificationDocument } from './verification-progress.ts';

interface DocumentProps {
  document: VerificationDocument;
  errorText: string;
}

export function DocumentStep({ place, onNext, ...props }: DocumentProps & { place: StepPlace; onNext: () => void }) {
  const { label, description, status } = props.document;
  return (
    <StepFrame
      place={place}
      title={label}
      description={description}
      action={
        <Button variant="primary" icon={<ArrowRight />} disabled={status !== 'approved'} onClick={onNext}>
          Continuar
        </Button>
      }
    >
      <DocumentStatus {...props} />
    </StepFrame>
  );
}

/**
 * The order of the checks matters. `errorText` belongs to the whole verification, not to this
 * document, so approved and rejected documents are settled before it is looked at. For a pending
 * one it outranks the link: with both present, the error shows and the buttons do not.
 */
function DocumentStatus({ document, errorText }: DocumentProps) {
  if (document.status === 'approved') return <Notice tone="success">Documento aprovado pelo gateway.</Notice>;
  if (document.status === 'rejected') {
    return (
      <>
        <StatusBox tone="danger" heading="Documento reprovado">
          Um novo link de envio ja foi gerado. Clique em "Reenviar documento" abaixo.
        </StatusBox>
        {document.link && <LinkActions document={document} caption="Reenviar documento" />}
      </>
    );
  }
  if (errorText) {
    return (
      <StatusBox tone="danger" heading="Nao foi possivel liberar o envio">
        {errorText}
      </StatusBox>
    );
  }
  if (!document.link) {
    return (
      <StatusBox tone="warning" heading="Aguardando link do gateway">
        O link para envio deste documento esta sendo gerado. Aguarde alguns instantes e atualize a pagina.
      </StatusBox>
    );
  }
  // Left for a pending document that has a link, with no error reported.
  return (
    <>
      <StatusBox heading="Envio pelo portal do gateway">
        Abra no computador ou compartilhe o link para finalizar pelo celular.
      </StatusBox>
      <LinkActions document={document} caption="Enviar documento no portal" />
    </>
  );
}

/**
 * Expects a link that is not empty. One caller tests for it and the other is reached after the
 * empty case has returned.
 */
function LinkActions({ document, caption }: { document: VerificationDocument; caption: string }) {
  return (
    <div className="flex flex-wrap gap-2 *:grow">
      <Button variant="primary" icon={<ExternalLink />} onClick={() => openOutside(document.link)}>
        {caption}
      </Button>
      <Button icon={<Copy />} onClick={() => copyLink(document.link)}>
        Copiar link
      </Button>
      <Button icon={<MessageCircle />} onClick={() => openOutside(shareAddress(document))}>
        Enviar no WhatsApp
      </Button>
    </div>
  );
}

/**
 * Relies on `copyText` reporting the outcome as its result, which decides between the two toasts.
 */
async function copyLink(link: string): Promise<void> {
  if (await copyText(link)) toast.success('Link copiado', 'O link do portal foi copiado para a area de transferencia.');
  else toast.error('Nao foi possivel copiar', 'Copie o link abrindo o portal em uma nova aba.');
}

/**
 * Builds a WhatsApp address with the message filled in and no phone number, so the sender picks
 * the contact.
 */
function shareAddress({ label, link }: VerificationDocument): string {
  const lines = [
    'Ola! Para concluir a verificacao da empresa no Tolvarin, envie o documento pelo portal seguro do gateway.',
    '',
    `Documento: ${label}`,
    `Link: ${link}`,
  ];
  // Encoding covers the whole message: line breaks become %0A, and an "&" inside the portal link
  // becomes %26 instead of ending the `text` parameter.
  return `https://wa.me/?text=${encodeURIComponent(lines.join('\n'))}`;
}
