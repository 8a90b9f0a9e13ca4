import { CalendarClock, CalendarPlus, Trash } from 'lucide-react';
import { leadsOn } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { type Agendamento, customerNames } from '../agendamento-record.ts';

interface AppointmentSlotOptionsDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** hh:mm. */
  hora: string;
  /** The member's name. */
  colaborador: string;
  onNovoAgendamento: () => void;
  /** Those that cover the slot. */
  agendamentosNoHorario?: readonly Agendamento[];
  /** Deletes at once. */
  onCancelarAgendamento: (id: string) => void;
}

export function AppointmentSlotOptionsDialog({
  isOpen,
  onClose,
  hora,
  colaborador,
  onNovoAgendamento,
  agendamentosNoHorario = [],
  onCancelarAgendamento,
}: AppointmentSlotOptionsDialogProps) {
  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && onClose()} size="sm" {...leadsOn}>
      <DialogHeader
        icon={<CalendarClock />}
        title="Opções de Agendamento"
        subtitle="Escolha como deseja agir neste horário."
      />
      <DialogBody className="space-y-4">
        <dl className="grid grid-cols-2 gap-3">
          <Fact name="Horário" value={hora} />
          <Fact name="Colaborador" value={colaborador} />
        </dl>
        {agendamentosNoHorario.length > 0 ? (
          <>
            <Notice tone="warning">{`Já existem agendamentos neste horário (${agendamentosNoHorario.length})`}</Notice>
            <ul className="space-y-2">
              {agendamentosNoHorario.map(({ id, servico, ...agendamento }) => (
                <li key={id} className="flex items-center gap-3 rounded-control bg-canvas py-2 pr-2 pl-3">
                  <div className="min-w-0 flex-1">
                    <p className="truncate font-medium">{customerNames(agendamento)}</p>
                    <p className="truncate text-ink-muted">{servico.nome}</p>
                  </div>
                  <Button
                    variant="danger-outline"
                    icon={<Trash />}
                    onClick={() => {
                      onCancelarAgendamento(id);
                      onClose();
                    }}
                  >
                    Excluir
                  </Button>
                </li>
              ))}
            </ul>
          </>
        ) : (
          <p className="text-ink-muted">
            Nenhum conflito encontrado. Você pode criar um novo agendamento neste horário.
          </p>
        )}
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        <Button variant="primary" data-focus icon={<CalendarPlus />} onClick={onNovoAgendamento}>
          Novo Agendamento
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function Fact({ name, value }: { name: string; value: string }) {
  return (
    <div className="min-w-0 rounded-control bg-canvas px-3 py-2">
      <dt className="text-xs text-ink-muted">{name}</dt>
      <dd className="truncate font-semibold" title={value}>
        {value}
      </dd>
    </div>
  );
}
