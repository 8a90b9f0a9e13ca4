import { useQuery } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { LoaderCircle, MessageCircle, Send } from 'lucide-react';
import { type MouseEvent, useRef, useState } from 'react';
import type { CobrancaWhatsapp } from '../../../customers/cliente-record.ts';
import { cobrancaWhatsappQuery, enviarCobrancaWhatsappCliente } from '../../../customers/clientes.ts';
import { refusalMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { useOfflineMode } from '../../../data/offline-mode.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { REACTION_MS } from '../../../shell/keys/paces.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useIsMounted } from '../../../shell/use-is-mounted.ts';
import { dueText, formatWhatsappPhone, lastChargeText, unusablePhoneText } from './charge-texts.ts';

interface WhatsappChargeDialogProps {
  /** The dialog shows while there is one. */
  cliente: Debtor | null | undefined;
  onClose: () => void;
}

interface Debtor {
  id: string;
  nome?: string | null;
}

/** Reminds a customer of their debts over the shop's WhatsApp, with a message that the server suggests. */
export function WhatsappChargeDialog({ cliente, onClose }: WhatsappChargeDialogProps) {
  return cliente && <OpenDialog key={cliente.id} cliente={cliente} onClose={onClose} />;
}

function OpenDialog({ cliente, onClose }: { cliente: Debtor; onClose: () => void }) {
  const isOffline = useOfflineMode();
  const query = useQuery({ ...cobrancaWhatsappQuery(cliente.id), enabled: !isOffline });
  const charge = query.data;
  const name = charge?.cliente_nome || cliente.nome || '';
  const [draft, changeDraft] = useDraft(charge?.mensagem_sugerida ?? '');
  const saving = useSave();
  const isMounted = useIsMounted();
  const message = draft.text.trim();
  const refusedAt = useRef(Number.NEGATIVE_INFINITY);

  function send({ timeStamp }: MouseEvent) {
    // Whoever presses again at once, or out of impatience, hasn't read the warning yet.
    if (timeStamp - refusedAt.current < REACTION_MS) return;
    changeDraft({ error: null });
    void saving.run({
      write: () => enviarCobrancaWhatsappCliente(cliente.id, message, draft.isResend),
      success: ['Cobrança enviada', `${name || 'Cliente'} recebeu no WhatsApp.`],
      failure: tellRefusal,
      onSaved: onClose,
    });
  }

  function tellRefusal(reason: unknown) {
    refusedAt.current = performance.now();
    const error = refusalMessage(reason, 'Não foi possível enviar agora. Tente de novo em alguns minutos.');
    const isRecent = isAxiosError(reason) && reason.response?.data?.codigo === 'COBRANCA_RECENTE';
    if (isMounted.current) changeDraft({ error, isResend: draft.isResend || isRecent });
    else toast.error('Erro', error);
  }

  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="md"
      title="Cobrar no WhatsApp"
      subtitle={name}
      headerIcon={<MessageCircle />}
      error={draft.error}
      customFooter={
        <>
          <Button onClick={onClose}>Fechar</Button>
          {/* "Enviar mesmo assim" is another button, without the focus: an Enter that is held down must not press it. */}
          <Button
            key={String(draft.isResend)}
            variant="confirm"
            icon={<Send />}
            busy={saving.isSaving && 'Enviando...'}
            disabled={!charge?.telefone_whatsapp || !charge.whatsapp_conectado || !message}
            onClick={send}
          >
            {draft.isResend ? 'Enviar mesmo assim' : 'Enviar cobrança'}
          </Button>
        </>
      }
    >
      {charge ? (
        <div className="space-y-3">
          <ChargeSummary charge={charge} />
          <Field
            label="Mensagem"
            hint="Já vem com as vendas e o valor com juros. Pode editar antes de enviar — um texto educado reduz denúncias e o risco de bloqueio."
          >
            <TextArea
              rows={8}
              maxLength={3000}
              disabled={saving.isSaving}
              value={draft.text}
              onChange={(event) => changeDraft({ text: event.target.value })}
            />
          </Field>
        </div>
      ) : isOffline ? (
        <Notice tone="warning">A cobrança por WhatsApp fica disponível apenas com conexão ao servidor.</Notice>
      ) : query.isFetching ? (
        <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Somando o que está em aberto…" />
      ) : (
        <ErrorState description={refusalMessage(query.error, '') || undefined} onRetry={() => query.refetch()} />
      )}
    </FormModal>
  );
}

/** Another suggestion tells of other debts, and takes the place of what was typed. */
function useDraft(suggestion: string) {
  const fresh = { suggestion, text: suggestion, error: null as string | null, isResend: false };
  const [draft, setDraft] = useState(fresh);
  if (draft.suggestion !== suggestion) setDraft(fresh);
  return [draft, (changes: Partial<typeof fresh>) => setDraft((before) => ({ ...before, ...changes }))] as const;
}

function ChargeSummary({ charge }: { charge: CobrancaWhatsapp }) {
  const { vendas, telefone_whatsapp, ultima_cobranca_em } = charge;
  return (
    <>
      <div className="rounded-card bg-canvas px-4">
        <div className="flex items-start justify-between gap-4 py-3">
          <div className="min-w-0">
            <p className="text-base font-semibold wrap-anywhere">{charge.cliente_nome}</p>
            <p className={telefone_whatsapp ? 'text-ink-muted' : 'font-medium text-danger-ink'}>
              {telefone_whatsapp ? formatWhatsappPhone(telefone_whatsapp) : unusablePhoneText(charge)}
            </p>
          </div>
          <div className="shrink-0 text-right">
            <p className="text-xs text-ink-muted">Em aberto</p>
            <p className="money text-xl font-semibold">{formatCentavos(charge.total_centavos ?? 0)}</p>
          </div>
        </div>
        {vendas.length > 0 && (
          <ul className="max-h-32 overflow-y-auto border-t border-line py-2">
            {vendas.map((venda, position) => (
              <li key={position} className="flex items-baseline gap-2 py-0.5">
                <span className="font-medium">Venda #{venda.numero_venda}</span>
                <span
                  className={classes('flex-1 text-xs', (venda.dias ?? 0) < 0 ? 'text-danger-ink' : 'text-ink-muted')}
                >
                  {dueText(venda)}
                </span>
                <span className="money">{formatCentavos(venda.valor_centavos ?? 0)}</span>
              </li>
            ))}
          </ul>
        )}
      </div>
      {vendas.length === 0 && <p className="text-ink-muted">Esse cliente não tem venda a prazo em aberto.</p>}
      {!charge.whatsapp_conectado && (
        <Notice tone="warning">O WhatsApp da loja está desconectado. Conecte de novo para enviar.</Notice>
      )}
      {ultima_cobranca_em && <p className="text-xs text-ink-muted">{lastChargeText(ultima_cobranca_em)}</p>}
    </>
  );
}
