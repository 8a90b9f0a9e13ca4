/*
 * Confirms the deletion of an appointment and gathers its extent: this one alone or with the
 * following ones, with or without the comanda. Both buttons go through remove, which turns the
 * choices into options for onDelete. The caller does the deleting and answers whether it worked;
 * only then is onDeleted called.
 */
import { type MouseEvent, useState } from 'react';
import { MoneyBack } from '../../sales/cancellation/money-back.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import type { Agendamento } from '../agendamento-record.ts';
import type { ExclusaoAgendamento } from '../agendamentos.ts';
import { hasEarlierOnes } from './appointment-details-rules.ts';

interface AppointmentDeletionProps {
  agendamento: Agendamento;
  /**
   * Without it the checkbox is not offered, and the comanda is never asked to be deleted.
   */
  mayDeleteComanda: boolean;
  /**
   * Resolves to false when nothing was deleted, which leaves the dialog open for another try.
   */
  onDelete: (id: string, scope: 'single' | 'future', options: ExclusaoAgendamento) => Promise<boolean>;
  onDeleted: () => void;
  onClose: () => void;
}

/** Asks before an appointment is deleted, and which others and whether its comanda go with it. It stays open when that fails. */
export function AppointmentDeletion({
  agendamento,
  mayDeleteComanda,
  onDelete,
  onDeleted,
  onClose,
}: AppointmentDeletionProps) {
  // Ticked from the start, so the comanda goes too unless the user unticks it.
  const [withComanda, setWithComanda] = useState(true);
  const saving = useSave();
  const isBilled = agendamento.venda_id !== null;
  // Decides whether the second button, for this one and the next, is offered.
  const isLater = hasEarlierOnes(agendamento);

  // Takes the scope first and returns the click handler, so that both buttons share one path.
  const remove = (scope: 'single' | 'future') => (event: MouseEvent) => {
    // Holds back the click's default, so that closing depends on the outcome of the deletion and
    // not on the click.
    event.preventDefault();
    // The tick alone is not enough, since it starts as true even where the checkbox is not shown.
    const excluirComanda = mayDeleteComanda && withComanda;
    void saving.run({
      // The sale is cancelled only together with the comanda: a billed appointment with the box
      // unticked sends false for both.
      write: () => onDelete(agendamento.id, scope, { excluirComanda, cancelarVenda: excluirComanda && isBilled }),
      onSaved: (isDeleted) => isDeleted && onDeleted(),
    });
  };

  // Closing is ignored while the deletion runs, so its outcome still finds the dialog there.
  return (
    <Confirmation
      open
      onOpenChange={(open) => !open && !saving.isSaving && onClose()}
      title="Excluir agendamento"
      isWide={isLater}
      description={
        <>
          Tem certeza que deseja excluir este agendamento?
          {isLater &&
            ' Como ele faz parte de uma recorrência, você pode remover só este ou este e os próximos. Os próximos já pagos são mantidos.'}
          {mayDeleteComanda && (
            <Checkbox
              checked={withComanda}
              onCheckedChange={setWithComanda}
              disabled={saving.isSaving}
              className="mt-3 text-ink"
            >
              Excluir comanda vinculada{isBilled && ' e cancelar a venda faturada'}.
            </Checkbox>
          )}
          {mayDeleteComanda && withComanda && <MoneyBack vendaIds={[agendamento.venda_id]} className="mt-2" />}
        </>
      }
    >
      <ConfirmationCancel disabled={saving.isSaving}>Cancelar</ConfirmationCancel>
      {isLater && (
        <ConfirmationAction variant="danger-outline" disabled={saving.isSaving} onClick={remove('future')}>
          Excluir este e próximos
        </ConfirmationAction>
      )}
      <ConfirmationAction variant="danger" disabled={saving.isSaving} onClick={remove('single')}>
        Excluir só este
      </ConfirmationAction>
    </Confirmation>
  );
}
