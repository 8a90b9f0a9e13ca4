/*
 * Lets a user send a customer one WhatsApp message about a contract. Opening it asks the server
 * for a suggested text, the customer's phone, the connection state and the last notice sent. The
 * suggestion fills the text box until the user types, and what the box holds is what gets sent.
 * Sending is blocked when the answer shows no usable phone or a disconnected WhatsApp; a refusal
 * from the server appears in the dialog, or as a toast if it has been closed meanwhile.
 */
import { useQuery } from '@tanstack/react-query';
import { CircleAlert, CircleCheck, Clock, LoaderCircle, MessageCircle, Send } from 'lucide-react';
import { useState } from 'react';
import { formatDayMonthTime } from '../../comandas/day-month-time.ts';
import { refusalMessage } from '../../data/api-error.ts';
import { formatWhatsappPhone } from '../../sales/receivables/whatsapp/charge-texts.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { ContratoResumo } from '../contrato-record.ts';
import {
  type AvisoContrato,
  CONTRACT_NOTIFICATION_KINDS,
  type MensagemWhatsappContrato,
} from './mensagem-contrato-record.ts';
import { enviarWhatsappContrato, mensagemWhatsappContratoQuery } from './mensagens-contrato.ts';

interface ContractWhatsappDialogProps {
  /** The dialog shows while there is one. */
  contrato: ContratoResumo | null | undefined;
  onClose: () => void;
}

/** Sends one message about a contract, beginning with the text that the server suggests. */
export function ContractWhatsappDialog({ contrato, onClose }: ContractWhatsappDialogProps) {
  // The key gives each contract its own dialog state, so a text typed for one customer can't carry
  // over to another.
  return contrato && <OpenDialog key={contrato.id} contrato={contrato} onClose={onClose} />;
}

function OpenDialog({ contrato, onClose }: { contrato: ContratoResumo; onClose: () => void }) {
  const query = useQuery(mensagemWhatsappContratoQuery(contrato.id));
  const answer = query.data;
  // Null means that nothing has been typed yet, which differs from an empty text.
  const [typed, setTyped] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);
  const saving = useSave();
  const isMounted = useIsMounted();
  // `??` lets an emptied box stay empty: with the suggestion "Olá" and `typed` null the box shows
  // "Olá", but once the user clears it `typed` is '' and the suggestion doesn't come back.
  const text = typed ?? answer?.mensagem_sugerida ?? '';
  // Without an answer, sending isn't ruled out: after a failed read the user can still write a
  // message by hand and leave the verdict to the server. With an answer, a WhatsApp number is
  // required, and just an explicit false counts as disconnected.
  const canReceive = !answer || (answer.telefone_whatsapp && answer.whatsapp_conectado !== false);
  const name = contrato.cliente_nome || 'Cliente';

  // Clears the previous refusal before trying again, so an old error isn't shown next to a running
  // attempt. The text is trimmed as in the button's own check, so a message of spaces alone can't
  // be sent.
  function send() {
    setError(null);
    void saving.run({
      write: (once) => enviarWhatsappContrato(contrato.id, once({ mensagem: text.trim() })),
      success: ['Mensagem enviada', `${name} recebeu no WhatsApp.`],
      failure: (reason: unknown) => {
        const message = refusalMessage(reason, 'Não foi possível enviar agora. Tente de novo em alguns minutos.');
        // The user may close the dialog while the message is on its way. Its error line is gone
        // then, so a toast carries the refusal instead.
        if (isMounted.current) setError(message);
        else toast.error('Erro', message);
      },
      onSaved: onClose,
    });
  }

  // The box appears once the read has settled, either way, so a late suggestion doesn't turn up
  // under the user's hands. It is locked while sending, which keeps the visible text equal to the
  // one on its way.
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<MessageCircle />}
      title="Mensagem no WhatsApp"
      subtitle={`Contrato #${contrato.numero_contrato}`}
      error={error}
      onClose={onClose}
      customFooter={
        <>
          <Button onClick={onClose}>Fechar</Button>
          <Button
            variant="confirm"
            icon={<Send />}
            busy={saving.isSaving && 'Enviando...'}
            disabled={query.isPending || !canReceive || !text.trim()}
            onClick={send}
          >
            Enviar no WhatsApp
          </Button>
        </>
      }
    >
      {query.isPending ? (
        <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Preparando a mensagem…" />
      ) : (
        <div className="space-y-3">
          <FailedReadNotice query={query}>Não foi possível preparar a mensagem.</FailedReadNotice>
          <div className="rounded-card bg-canvas px-4 py-3">
            <p className="text-base font-semibold wrap-anywhere">{answer?.cliente_nome || name}</p>
            {answer && <Recipient {...answer} />}
          </div>
          {answer?.whatsapp_conectado === false && (
            <Notice tone="warning">
              O WhatsApp da loja está desconectado. Conecte de novo para enviar — os lembretes automáticos ficam
              esperando e saem sozinhos quando reconectar.
            </Notice>
          )}
          {answer?.ultimo_aviso && <LastNotice {...answer.ultimo_aviso} />}
          <Field label="Mensagem" hint="Já vem preenchida conforme o vencimento. Pode editar antes de enviar.">
            <TextArea
              rows={6}
              maxLength={2000}
              disabled={saving.isSaving}
              value={text}
              onChange={(event) => setTyped(event.target.value)}
            />
          </Field>
        </div>
      )}
    </FormModal>
  );
}

/**
 * Shows the number that will receive the message, or why there is none. A `telefone` without a
 * `telefone_whatsapp` was registered but can't be used, so it is quoted as it stands to help the
 * user correct it.
 */
function Recipient({ telefone, telefone_whatsapp }: MensagemWhatsappContrato) {
  if (telefone_whatsapp) return <p className="text-ink-muted">{formatWhatsappPhone(telefone_whatsapp)}</p>;
  const problem = telefone ? `Telefone do cadastro inválido: "${telefone}"` : 'Cliente sem telefone no cadastro';
  return <p className="font-medium text-danger-ink">{problem} — corrija em Clientes para poder enviar.</p>;
}

/**
 * Sums up the last notice in one line, with an icon for its outcome.
 */
function LastNotice({ tipo, status, atualizado_em, agendado_em }: AvisoContrato) {
  // A kind that the table doesn't know is still shown, under the plain word "aviso".
  const kind = CONTRACT_NOTIFICATION_KINDS[tipo] ?? 'aviso';
  const changed = formatDayMonthTime(atualizado_em) ?? '';
  // Just "enviado" and "falhou" are final. Any other status reads as waiting and shows the
  // scheduled time in place of the time of the last change. A missing time leaves an empty string,
  // not "undefined".
  const [icon, outcome] =
    status === 'enviado'
      ? [<CircleCheck key="sent" className="text-success" />, `enviado em ${changed}`]
      : status === 'falhou'
        ? [<CircleAlert key="failed" className="text-danger" />, `não foi entregue (${changed})`]
        : [
            <Clock key="waiting" className="text-warning" />,
            `aguardando envio (${formatDayMonthTime(agendado_em) ?? ''})`,
          ];
  return (
    <p className="flex items-center gap-1.5 text-xs text-ink-muted [&>svg]:size-4 [&>svg]:shrink-0">
      {icon}
      <span>
        Último aviso: {kind} {outcome}
      </span>
    </p>
  );
}
