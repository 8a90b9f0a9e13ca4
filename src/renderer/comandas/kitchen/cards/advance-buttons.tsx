import { Check, HandPlatter, Play } from 'lucide-react';
import type { ReactNode } from 'react';
import { toastApiError } from '../../../data/api-error.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import type { ButtonVariant } from '../../../shell/ui/button-classes.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { nextPreparationStatus, type PreparationStatus } from '../../preparo-record.ts';
import { moveUnits } from '../move-units.ts';
import { isMultiLine, type KitchenGroup } from '../preparation-groups.ts';
import { refreshAfterPreparation } from '../refresh-kitchen.ts';

/** Take a card one step on: a whole order together, equal units one by one or all at once. */
export function AdvanceButtons({ group }: { group: KitchenGroup }) {
  const saving = useSave();
  const { ids, status_preparo } = group;
  const next = nextPreparationStatus(status_preparo);
  const action = preparationActions[status_preparo];
  if (!next || !action) return null;

  const advance = (units: string[]) =>
    saving.run({
      write: () => moveUnits(units, next),
      success: (moved) =>
        moved.some(({ status_preparo }) => status_preparo === 'cancelado')
          ? ['Item cancelado', 'Foi cancelado na comanda e saiu da fila.']
          : 'Status atualizado',
      failure: (error) =>
        toastApiError(toast.error, error, 'Erro ao atualizar status', 'Não foi possível atualizar o status.'),
      refresh: refreshAfterPreparation,
    });

  const isOrder = isMultiLine(group);
  const goesByUnit = !isOrder && ids.length > 1;
  const label = [action.label, isOrder && 'pedido', goesByUnit && '1'].filter(Boolean).join(' ');
  return (
    <>
      <Button
        size="lg"
        variant={action.variant}
        icon={action.icon}
        title={isOrder ? 'Avança todos os itens do pedido juntos' : undefined}
        // With the count in its name the button is another one after each unit, so a double click moves only one.
        aria-label={goesByUnit ? `${label} de ${ids.length}` : undefined}
        busy={saving.isSaving && label}
        className="flex-1 px-2 font-semibold @2xs:text-lg"
        onClick={() => advance(goesByUnit ? ids.slice(0, 1) : ids)}
      >
        {label}
      </Button>
      {goesByUnit && (
        <Button
          size="lg"
          title={`Avançar as ${ids.length} unidades`}
          busy={saving.isSaving && 'Todas'}
          className="px-3 font-semibold @max-2xs:grow @2xs:text-lg @xs:px-5"
          onClick={() => advance(ids)}
        >
          Todas
        </Button>
      )}
    </>
  );
}

const preparationActions: Partial<
  Record<PreparationStatus, { label: string; icon: ReactNode; variant: ButtonVariant }>
> = {
  pendente: { label: 'Iniciar', icon: <Play />, variant: 'primary' },
  preparando: { label: 'Pronto', icon: <Check />, variant: 'confirm' },
  pronto: { label: 'Entregar', icon: <HandPlatter />, variant: 'hand-over' },
};
