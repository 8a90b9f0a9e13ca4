/*
 * Shows one appointment and lets the user change its status or time, accept it, open its comanda
 * or delete it. Edits pass through save, which writes, reports the outcome and has the
 * appointments read again. Further dialogs lie over this one: layer names the open one, and the
 * deletion of a comanda has a state of its own. The status decides which steps are offered, and
 * all of the edits share one saving state that disables the buttons meanwhile.
 */
import { CalendarClock, Trash } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { ComandaDeletion } from '../agenda/comanda-deletion.tsx';
import {
  type Agendamento,
  type AgendamentoEdicao,
  type AgendamentoHorario,
  appointmentStart,
  type StatusAgendamento,
} from '../agendamento-record.ts';
import { agendamentosKey, atualizarAgendamento, type ExclusaoAgendamento } from '../agendamentos.ts';
import { statusAtNewTime } from '../booking/appointment-time-rules.ts';
import { AppointmentComandaDialog } from '../comanda/appointment-comanda-dialog.tsx';
import { ClosedComandaDialog } from '../comanda/closed-comanda-dialog.tsx';
import { AppointmentDeletion } from './appointment-deletion.tsx';
import { STATUS_CHOICES, statusCodeText } from './appointment-details-rules.ts';
import { AppointmentTime } from './appointment-time.tsx';
import { appointmentTimeSpan } from './appointment-time-span.ts';
import { CustomerBlock } from './customer-block.tsx';

interface AppointmentDetailsDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Null shows nothing, even when isOpen is set.
   */
  agendamento: Agendamento | null;
  /** Answers whether it was deleted; a failure has been told then. Without it nothing can be deleted. */
  onExcluirAgendamento?: (id: string, scope: 'single' | 'future', options: ExclusaoAgendamento) => Promise<boolean>;
  /**
   * Governs both the deletion offered inside the comanda dialogs and the checkbox when the
   * appointment is deleted.
   */
  podeExcluirComanda?: boolean;
  podeVisualizarComanda?: boolean;
}

/** One appointment, and what can be done with it. */
export function AppointmentDetailsDialog({ isOpen, agendamento, ...props }: AppointmentDetailsDialogProps) {
  // The key gives another appointment a fresh start, so that no open layer or running save is
  // carried over from the one before.
  return isOpen && agendamento && <Details key={agendamento.id} agendamento={agendamento} {...props} />;
}

/**
 * Here the appointment is certain, since the dialog has already ruled out null.
 */
interface DetailsProps extends Omit<AppointmentDetailsDialogProps, 'isOpen'> {
  agendamento: Agendamento;
}

/**
 * The dialogs of which one at most is open over the details.
 */
type Layer = 'acceptance' | 'comanda' | 'closed-comanda' | 'deletion';

/**
 * One edit with what the user is told about it, so that save can serve status, acceptance and
 * time.
 */
interface Change {
  /**
   * Holds just the fields to change; a change of status sends nothing but the status.
   */
  edit: AgendamentoEdicao;
  success: [title: string, description: string];
  /**
   * The second text is handed to apiErrorMessage as the fallback for the error's own message.
   */
  failure: [title: string, fallback: string];
  /**
   * What follows a successful save. Accepting and a new time close the details here; a change of
   * status leaves them open.
   */
  onSaved?: () => void;
}

function Details({
  agendamento,
  onClose,
  onExcluirAgendamento,
  podeExcluirComanda = false,
  podeVisualizarComanda = true,
}: DetailsProps) {
  const saving = useSave();
  const [layer, setLayer] = useState<Layer | null>(null);
  // Apart from layer, because the comanda dialog stays open underneath while its deletion is being
  // confirmed. As a layer it would take that dialog's place.
  const [isDeletingComanda, setDeletingComanda] = useState(false);
  const { dayText, startText } = appointmentTimeSpan(agendamento);
  const { status } = agendamento;
  // Disables the footer and the status buttons during a save, so that no second edit starts on top
  // of the first.
  const isBusy = saving.isSaving;

  // The one way to the server for edits made here. It does not wait for the result; what depends
  // on it belongs in onSaved.
  function save({ edit, success, failure: [title, fallback], onSaved }: Change) {
    void saving.run({
      write: () => atualizarAgendamento(agendamento.id, edit),
      success,
      failure: (error) => toast.error(title, apiErrorMessage(error, fallback)),
      // Marks the queries whose key begins with agendamentosKey as stale, so the agenda and these
      // details get the new values.
      refresh: () => queryClient.invalidateQueries({ queryKey: agendamentosKey }),
      onSaved,
    });
  }

  function changeStatus(chosen: StatusAgendamento) {
    // Pressing the status that is already set sends no request and shows no toast.
    if (chosen === status) return;
    save({
      edit: { status: chosen },
      success: ['Status atualizado', `Agendamento alterado para ${statusCodeText(chosen)}.`],
      failure: ['Erro ao atualizar status', 'Não foi possível alterar o status.'],
    });
  }

  // Runs after the user has confirmed the acceptance, which is offered only for "pendente".
  const accept = () =>
    save({
      edit: { status: 'confirmado' },
      success: ['Agendamento aceito', 'O agendamento foi confirmado com sucesso.'],
      failure: ['Erro ao aceitar agendamento', 'Ocorreu um erro inesperado'],
      onSaved: onClose,
    });

  // Goes back to the details without closing them. It also runs once a comanda has been deleted,
  // since its dialog would have nothing left to show.
  const closeLayer = () => setLayer(null);
  // Undefined when the user may not delete comandas; the comanda dialogs then get no such action.
  const onExcluirComanda = podeExcluirComanda ? () => setDeletingComanda(true) : undefined;
  // A confirmed appointment leads to the comanda that is still being worked on, a concluded one to
  // the closed one. With another status there is no button for it.
  const comanda = status === 'confirmado' ? 'comanda' : status === 'concluido' ? 'closed-comanda' : null;

  // A new time may bring a new status, but only when the start moves. Spreading false adds
  // nothing, so with an unchanged start the edit holds the time alone. The status buttons are
  // locked once the appointment is "concluido".
  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="lg"
      headerIcon={<CalendarClock />}
      title="Detalhes do Agendamento"
      subtitle={`${dayText} às ${startText}`}
      customFooter={
        <>
          {onExcluirAgendamento && (
            <Button
              variant="danger-outline"
              icon={<Trash />}
              disabled={isBusy}
              onClick={() => setLayer('deletion')}
              className="sm:mr-auto"
            >
              Excluir
            </Button>
          )}
          <Button disabled={isBusy} onClick={onClose}>
            Fechar
          </Button>
          {status === 'pendente' && (
            <Button variant="primary" disabled={isBusy} onClick={() => setLayer('acceptance')}>
              Aceitar Agendamento
            </Button>
          )}
          {comanda && podeVisualizarComanda && (
            <Button variant="primary" disabled={isBusy} onClick={() => setLayer(comanda)}>
              Ver Comanda
            </Button>
          )}
        </>
      }
    >
      <div className="grid gap-5 md:grid-cols-[1fr_13rem]">
        <div className="min-w-0 space-y-4">
          <CustomerBlock agendamento={agendamento} />
          <AppointmentTime
            agendamento={agendamento}
            isBusy={isBusy}
            onSave={(time) =>
              save({
                edit: { ...time, ...(startsAnew(agendamento, time) && statusAtNewTime(agendamento, time)) },
                success: ['Horário atualizado', 'O horário do agendamento foi alterado com sucesso.'],
                failure: ['Erro ao alterar horário', 'Não foi possível alterar o horário.'],
                onSaved: onClose,
              })
            }
          />
          {!agendamento.avulso && (
            <p>
              <span className="text-ink-muted">Serviço:</span>{' '}
              <span className="font-medium">{agendamento.servico.nome}</span>
            </p>
          )}
          <p>
            <span className="text-ink-muted">Profissional:</span>{' '}
            <span className="font-medium">{agendamento.colaborador.nome}</span>
          </p>
          {agendamento.observacoes && (
            <p className="wrap-anywhere whitespace-pre-line">
              <span className="text-ink-muted">Observações:</span> {agendamento.observacoes}
            </p>
          )}
        </div>
        <fieldset className="space-y-2">
          <legend className="mb-2 font-medium">
            Alterar Status:{status === 'concluido' && <span className="text-ink-muted"> (bloqueado)</span>}
          </legend>
          {STATUS_CHOICES.map((choice) => (
            <Button
              key={choice.status}
              aria-pressed={choice.status === status}
              disabled={isBusy || status === 'concluido'}
              onClick={() => changeStatus(choice.status)}
              className="w-full aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink max-md:h-12"
            >
              {choice.label}
            </Button>
          ))}
        </fieldset>
      </div>

      {layer === 'acceptance' && (
        <ConfirmDialog
          title="Confirmar aceitação"
          description="Deseja realmente aceitar este agendamento? O cliente será notificado da confirmação."
          confirmText="Sim, Aceitar"
          onConfirm={accept}
          onClose={closeLayer}
        />
      )}
      <AppointmentComandaDialog
        isOpen={layer === 'comanda'}
        onClose={closeLayer}
        agendamento={agendamento}
        onComandaFechada={onClose}
        onExcluirComanda={onExcluirComanda}
      />
      <ClosedComandaDialog
        isOpen={layer === 'closed-comanda'}
        onClose={closeLayer}
        agendamento={agendamento}
        onExcluirComanda={onExcluirComanda}
      />
      {isDeletingComanda && (
        <ComandaDeletion
          agendamento={agendamento}
          failureTitle="Erro ao excluir comanda"
          onClose={() => setDeletingComanda(false)}
          onDeleted={closeLayer}
        />
      )}
      {layer === 'deletion' && onExcluirAgendamento && (
        <AppointmentDeletion
          agendamento={agendamento}
          mayDeleteComanda={podeExcluirComanda}
          onDelete={onExcluirAgendamento}
          onDeleted={onClose}
          onClose={closeLayer}
        />
      )}
    </FormModal>
  );
}

/** Otherwise only its end was changed, or nothing. */
function startsAnew(agendamento: Agendamento, time: AgendamentoHorario): boolean {
  // Compared as milliseconds, since two Date objects are never equal by themselves. From
  // 14:00-14:30 to 14:00-15:00 gives false, to 14:30-15:00 gives true.
  return appointmentStart(time).getTime() !== appointmentStart(agendamento).getTime();
}
