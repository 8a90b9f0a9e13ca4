import { ClipboardList, UserRound } from 'lucide-react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { type Agendamento, customerNames } from '../agendamento-record.ts';
import { AddLine } from './add-line.tsx';
import { comandaCentavos } from './billing-rules.ts';
import { ComandaLines } from './comanda-lines.tsx';
import { useComandaBilling } from './use-comanda-billing.tsx';
import { useComandaLines } from './use-comanda-lines.ts';

interface AppointmentComandaDialogProps {
  isOpen: boolean;
  /** The comanda stays open on the server. */
  onClose: () => void;
  agendamento: Agendamento | null;
  /** The comanda has become a sale; comes after `onClose`. */
  onComandaFechada?: () => void;
  /** Asks, and deletes the comanda. */
  onExcluirComanda?: (agendamento: Agendamento) => void;
}

/** What an appointment's customer is billed for. */
export function AppointmentComandaDialog({ isOpen, agendamento, ...props }: AppointmentComandaDialogProps) {
  return isOpen && agendamento && <Comanda key={agendamento.id} agendamento={agendamento} {...props} />;
}

interface ComandaProps extends Omit<AppointmentComandaDialogProps, 'isOpen'> {
  agendamento: Agendamento;
}

function Comanda({ agendamento, onClose, onComandaFechada, onExcluirComanda }: ComandaProps) {
  const isNarrow = useMobileViewport();
  const { temPermissao } = usePermissions();
  const lines = useComandaLines(agendamento);
  const billing = useComandaBilling({
    agendamento,
    lines,
    onBilled() {
      onClose();
      onComandaFechada?.();
    },
  });
  const day = formatDateBR(agendamento.data_agendamento);
  const total = formatCentavos(comandaCentavos(lines.query.data, agendamento));
  const isBilled = agendamento.venda_id !== null && !billing.isBusy;
  const mayBill = temPermissao('agendamentos:faturar');

  /** A field that Escape closes over hasn't been left yet. */
  function close() {
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
    onClose();
  }

  return (
    <FormModal
      isOpen
      onClose={close}
      headerIcon={<ClipboardList />}
      title="Comanda do Agendamento"
      subtitle={day}
      cancelText="Manter aberta"
      saveText="Fechar comanda"
      hideSaveButton={!mayBill || isBilled}
      onSave={billing.start}
      loading={billing.isBusy}
      showDelete={onExcluirComanda !== undefined}
      deleteText="Excluir comanda"
      onDelete={() => onExcluirComanda?.(agendamento)}
      footerLeft={
        <p className="flex items-baseline justify-between gap-2">
          <span className="text-ink-muted">Total:</span>
          <b className="money text-xl font-semibold">{total}</b>
        </p>
      }
    >
      <div className="space-y-4">
        <div className="flex flex-wrap items-center gap-x-3 gap-y-1 rounded-card bg-canvas px-4 py-3">
          <UserRound className="size-5 text-ink-muted" />
          <p className="min-w-0 flex-1 truncate text-base font-semibold">{customerNames(agendamento)}</p>
          <p className="text-ink-muted">{day}</p>
          {isNarrow && <p className="money w-full text-right text-base font-semibold">{total}</p>}
        </div>
        {isBilled ? (
          <Notice>Esta comanda já foi faturada.</Notice>
        ) : (
          <section>
            <p className="mb-2 font-medium">Selecione o que deseja adicionar à comanda:</p>
            <AddLine onAdd={lines.add} />
          </section>
        )}
        {!mayBill && (
          <Notice>Você pode visualizar e editar a comanda, mas não tem permissão para faturar este agendamento.</Notice>
        )}
        <ComandaLines lines={lines} isFixed={isBilled} />
      </div>
      {billing.dialogs}
    </FormModal>
  );
}
