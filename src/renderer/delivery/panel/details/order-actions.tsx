import { Check, ChefHat, type LucideIcon, Printer, Truck, X } from 'lucide-react';
import { type MouseEvent, useLayoutEffect, useRef } from 'react';
import { useSave } from '../../../shell/form/use-save.ts';
import { REACTION_MS } from '../../../shell/keys/paces.ts';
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
  const isHasty = useHastyPress(pedido, actions);
  const nextRuns = next && running === (next.status === 'aceito' ? 'accept' : 'status');
  const { icon: Icon, variant } = looks[next?.status ?? 'entregue'];
  return (
    <div className={classes('flex flex-wrap items-center gap-2', className)}>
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
      <Button
        size={size}
        icon={<Printer />}
        onClick={() => printing.run({ row: pedido.id, write: () => printOrderByHand(pedido) })}
      >
        Imprimir
      </Button>
      {next && (
        <Button
          size={size}
          variant={variant}
          icon={<Icon />}
          busy={nextRuns && next.busy}
          disabled={running !== null}
          onClick={(event) => !isHasty(event) && actions.take(pedido, next)}
        >
          {next.label}
        </Button>
      )}
      {note && <span className="px-2 text-ink-muted">{note}</span>}
    </div>
  );
}

/**
 * Another screen may move the order while someone here is about to press its button, which then offers the next step. Tells
 * the press that was still meant for the step before.
 */
function useHastyPress({ id, status }: DeliveryOrder, { running, success }: OrderActions) {
  const shown = useRef({ id, status });
  const movedAt = useRef(Number.NEGATIVE_INFINITY);
  const isMovedHere = running !== null || success !== null;
  useLayoutEffect(() => {
    const isMovedElsewhere = shown.current.id === id && shown.current.status !== status && !isMovedHere;
    if (isMovedElsewhere) movedAt.current = performance.now();
    shown.current = { id, status };
  }, [id, status, isMovedHere]);
  return ({ timeStamp }: MouseEvent) => timeStamp - movedAt.current < REACTION_MS;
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
