import { Check, ChefHat, type LucideIcon, Printer, Truck, X } from 'lucide-react';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import type { ButtonSize, ButtonVariant } from '../../../shell/ui/button-classes.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { isIfoodOrder } from '../ifood/ifood-order-rules.ts';
import { type OrderStep, orderSteps } from '../orders/order-status-rules.ts';
import { printOrderByHand } from '../orders/print-order.ts';
import type { OrderActions } from '../orders/use-order-actions.ts';

interface DeliveryOrderActionsProps {
  pedido: DeliveryOrder;
  actions: OrderActions;
  size?: ButtonSize;
  className?: string;
}

/** What can be done with an order now. While one is being moved, none else is. */
export function DeliveryOrderActions({ pedido, actions, size, className }: DeliveryOrderActionsProps) {
  const { refusal, next, note } = orderSteps(pedido);
  const { running } = actions;
  const printing = useSave();
  const nextRuns = next && running === (next.status === 'aceito' ? 'accept' : 'status');
  const { icon: Icon, variant } = looks[next?.status ?? 'entregue'];
  return (
    <div className={classes('flex flex-wrap items-center gap-2', className)}>
      <Button
        size={size}
        icon={<Printer />}
        onClick={() => printing.run({ row: pedido.id, write: () => printOrderByHand(pedido) })}
      >
        Imprimir
      </Button>
      {refusal && (
        <Button
          size={size}
          variant="danger-outline"
          icon={<X />}
          busy={running === 'refuse' && refusalWords(pedido, refusal).busy}
          disabled={running !== null}
          onClick={() => actions.turnDown(pedido)}
        >
          {refusalWords(pedido, refusal).label}
        </Button>
      )}
      {next && (
        <Button
          size={size}
          variant={variant}
          icon={<Icon />}
          busy={nextRuns && next.busy}
          disabled={running !== null}
          onClick={() => actions.take(pedido, next)}
        >
          {next.label}
        </Button>
      )}
      {note && <span className="px-2 text-ink-muted">{note}</span>}
    </div>
  );
}

/** A new order of our own is refused; what the shop has accepted, and whatever the marketplace has sold, is cancelled. */
function refusalWords(pedido: DeliveryOrder, refusal: 'refuse' | 'cancel') {
  return refusal === 'refuse' && !isIfoodOrder(pedido)
    ? { label: 'Recusar', busy: 'Recusando...' }
    : { label: 'Cancelar', busy: 'Cancelando...' };
}

const looks: Record<OrderStep['status'], { icon: LucideIcon; variant: ButtonVariant }> = {
  aceito: { icon: Check, variant: 'confirm' },
  preparando: { icon: ChefHat, variant: 'primary' },
  saiu_entrega: { icon: Truck, variant: 'hand-over' },
  entregue: { icon: Check, variant: 'confirm' },
};
