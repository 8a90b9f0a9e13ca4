import { CalendarX2 } from 'lucide-react';
import { refusalMessage } from '../../../data/api-error.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { BookingDialog } from '../booking-dialog.tsx';
import { agendamentosClienteQuery, horariosOcupadosKey, publicBookingApi } from '../public-booking.ts';
import type { AgendamentoCliente } from '../public-booking-record.ts';
import { shortStartText } from './customer-appointment.ts';

interface CancelDialogProps {
  slug: string;
  telefone: string;
  agendamento: AgendamentoCliente;
  onClose: () => void;
}

export function CancelDialog({ slug, telefone, agendamento, onClose }: CancelDialogProps) {
  const saving = useSave();

  const cancel = () =>
    saving.run({
      write: () => publicBookingApi.cancelPublicBooking(slug, agendamento.id, telefone),
      success: ['Sucesso', 'Agendamento cancelado com sucesso'],
      failure: (error) => toast.error('Erro', refusalMessage(error, 'Erro ao cancelar agendamento')),
      refresh: [agendamentosClienteQuery(slug, telefone).queryKey, horariosOcupadosKey(slug)],
      onSaved: onClose,
    });

  return (
    <BookingDialog icon={<CalendarX2 />} tone="danger" title="Confirmar cancelamento" onClose={onClose}>
      <DialogBody isLocked={saving.isSaving}>
        <p>Tem certeza que deseja cancelar este agendamento?</p>
        <div className="mt-4 rounded-card bg-canvas p-4">
          <p className="font-medium wrap-anywhere">{agendamento.servico_nome || 'Serviço'}</p>
          <p className="text-ink-muted">{shortStartText(agendamento)}</p>
        </div>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        <Button variant="danger" busy={saving.isSaving && 'Cancelando...'} onClick={cancel}>
          Cancelar agendamento
        </Button>
      </DialogFooter>
    </BookingDialog>
  );
}
