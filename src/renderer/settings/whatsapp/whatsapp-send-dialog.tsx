/*
 * Leads the user through sending one document by WhatsApp, with `useWhatsappSending` deciding
 * which stage is on view. While the connection is checked or absent the actions are hidden, and
 * the absent stage offers the connect dialog. Once ready, the user can edit the message and send
 * it through `onSend`. After that the body confirms the delivery and the footer offers to open the
 * chat.
 */
import { CircleCheck, ExternalLink, LoaderCircle, MessageCircle, QrCode, Send } from 'lucide-react';
import { useState } from 'react';
import { whatsappChatLink } from '../../data/international-phone.ts';
import { openOutside } from '../../data/open-outside.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { type SendOverWhatsapp, useWhatsappSending } from './use-whatsapp-sending.ts';
import { WhatsAppConnectDialog } from './whatsapp-connect-dialog.tsx';

interface WhatsAppSendDialogProps {
  texts: SendTexts;
  /**
   * Either part may be missing. The parts that are there are joined by a dot, so a name without a
   * phone shows alone and without a separator.
   */
  recipient: { nome?: string | null; telefone?: string | null };
  defaultMessage: string;
  /**
   * Must post through the `once` it is given, so that a retry doesn't send the message twice.
   */
  onSend: SendOverWhatsapp;
  onClose: () => void;
}

/** All that names the document. */
interface SendTexts {
  title: string;
  subtitle: string;
  /**
   * Takes the place of `subtitle` once the message is sent.
   */
  sentSubtitle: string;
  /** Why WhatsApp has to be connected first. */
  disconnected: string;
  /** The name of the file. */
  attachment: string;
  delivered: string;
  /** For a failure that has no words of its own. */
  failure: string;
}

/** Sends a customer a document with a message that can be edited. Open while it is mounted. */
export function WhatsAppSendDialog({ texts, recipient, defaultMessage, onSend, onClose }: WhatsAppSendDialogProps) {
  const { stage, isSending, error, sentTo, send, markConnected } = useWhatsappSending(onSend, texts.failure);
  // Starts from `defaultMessage` and ignores later changes to it, so an edit is never overwritten.
  // The text lives here and not in the ready stage, so it survives a send that fails for want of a
  // connection and the reconnecting that follows.
  const [message, setMessage] = useState(defaultMessage);
  // Kept apart from the stage: closing the connect dialog without connecting leaves the stage at
  // disconnected, and the button can open it again.
  const [isConnecting, setIsConnecting] = useState(false);
  // Does nothing when the answer to the send named no number.
  const openChat = () => sentTo && openOutside(whatsappChatLink(sentTo));

  // Built in every stage, though `hideActions` applies until the connection is ready. The chat
  // button has its own key, so React mounts a new button and doesn't turn the send button into it.
  // A message of nothing but spaces can't be sent, and the rest goes out trimmed.
  const footer =
    stage === 'sent' ? (
      <>
        <Button onClick={onClose}>Fechar</Button>
        <Button key="chat" variant="primary" icon={<ExternalLink />} onClick={openChat}>
          Abrir contato
        </Button>
      </>
    ) : (
      <>
        <Button disabled={isSending} onClick={onClose}>
          Cancelar
        </Button>
        <Button
          variant="confirm"
          icon={<Send />}
          busy={isSending && 'Enviando...'}
          disabled={!message.trim()}
          onClick={() => send(message.trim())}
        >
          Enviar
        </Button>
      </>
    );

  // The connect dialog stands beside the stages and not inside one, so the stage change made by
  // `markConnected` doesn't unmount it before its `onClose` has run.
  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="sm"
      className="sm:max-w-lg"
      title={texts.title}
      subtitle={stage === 'sent' ? texts.sentSubtitle : texts.subtitle}
      headerIcon={<MessageCircle />}
      error={error}
      hideActions={stage === 'checking' || stage === 'disconnected'}
      customFooter={footer}
    >
      {stage === 'checking' && (
        <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Verificando conexão do WhatsApp..." />
      )}
      {stage === 'disconnected' && (
        <EmptyState tone="warning" icon={<QrCode />} title="WhatsApp não conectado" description={texts.disconnected}>
          <Button variant="primary" onClick={() => setIsConnecting(true)}>
            Conectar WhatsApp
          </Button>
        </EmptyState>
      )}
      {stage === 'ready' && (
        <div className="space-y-4">
          <FactList>
            <Fact label="Para">
              {[recipient.nome, recipient.telefone && writtenPhone(recipient.telefone)].filter(Boolean).join(' · ')}
            </Fact>
            <Fact label="Anexo">{texts.attachment}</Fact>
          </FactList>
          <Field label="Mensagem" hint="Você pode editar a mensagem antes de enviar.">
            <TextArea
              rows={5}
              disabled={isSending}
              value={message}
              onChange={(event) => setMessage(event.target.value)}
            />
          </Field>
        </div>
      )}
      {stage === 'sent' && (
        <div role="status">
          <EmptyState
            tone="success"
            icon={<CircleCheck />}
            title="Mensagem enviada com sucesso"
            description={texts.delivered}
          />
        </div>
      )}
      <WhatsAppConnectDialog open={isConnecting} onClose={() => setIsConnecting(false)} onConectado={markConnected} />
    </FormModal>
  );
}
