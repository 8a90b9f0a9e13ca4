/*
 * Draws one order as a card that is a single button, and supplies the props and the ringing mark
 * that the table rows share. The card holds no state: selection, ringing and newness come in as
 * booleans, and a click hands the order back through onSelect.
 */
import { BellRing } from 'lucide-react';
import { type MouseEvent, memo } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { writtenPhone } from '../../../data/written-phone.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { isScheduledOrder, orderForecastText } from '../ifood/order-forecast.ts';
import { OrderOriginBadge, OrderStatusBadge } from '../orders/order-badges.tsx';
import { orderPlacedTimeText } from '../orders/order-texts.ts';

export interface OrderEntryProps {
  pedido: DeliveryOrder;
  isSelected: boolean;
  isRinging: boolean;
  /**
   * The flag says whether the choice came from the keyboard; the page uses it to decide about
   * moving the focus.
   */
  onSelect: (pedido: DeliveryOrder, isByKeyboard: boolean) => void;
}

/** An order in the list. A refresh that changes nothing about it doesn't draw it again. */
export const DeliveryOrderCard = memo(function DeliveryOrderCard({
  pedido,
  isSelected,
  isRinging,
  isNew,
  onSelect,
}: OrderEntryProps & { isNew: boolean }) {
  // The memo compares props by identity, so it helps only while pedido and onSelect stay the same
  // objects between draws. Changing an order in place would leave the old card on the screen.
  const { numero_pedido, cliente_nome, cliente_telefone, localizador, valor_total_centavos } = pedido;
  // A click made with Enter or Space has detail 0, one made with the mouse counts from 1; that is
  // how onSelect learns of the keyboard. When not selected, aria-current is undefined, so the
  // attribute is left out. A total of 0 shows no amount at all.
  return (
    <button
      type="button"
      aria-current={isSelected || undefined}
      onClick={(event: MouseEvent) => onSelect(pedido, event.detail === 0)}
      className={classes(
        'flex w-full flex-col gap-1 rounded-card border-l-3 px-3 py-2.5 text-left shadow-card -outline-offset-2',
        isSelected ? 'border-accent bg-accent-soft' : 'border-transparent bg-surface hover:bg-canvas',
      )}
    >
      <span className="flex w-full items-center gap-1.5">
        <span className="text-base font-semibold tabular-nums">#{numero_pedido}</span>
        <OrderOriginBadge pedido={pedido} />
        {isRinging && <RingingMark />}
        <span className="ml-auto flex">
          <OrderStatusBadge pedido={pedido} />
        </span>
      </span>
      <span className="w-full truncate font-medium" title={cliente_nome}>
        {cliente_nome}
      </span>
      <span className="text-ink-muted">
        {writtenPhone(cliente_telefone ?? '')}
        {localizador && (
          <span title="iFood: ligue no 0800 e digite este código">
            {' · cód. '}
            <span className="font-mono text-xs">{localizador}</span>
          </span>
        )}
      </span>
      {pedido.cancelamento_cliente_solicitado && (
        <Badge tone="danger" className="self-start">
          Cliente pediu cancelamento
        </Badge>
      )}
      {isScheduledOrder(pedido) && (
        <Badge tone="violet" className="self-start">
          Agendado: {orderForecastText(pedido)}
        </Badge>
      )}
      <span className="flex w-full items-baseline justify-between gap-2">
        <span className="text-xs text-ink-muted">{orderPlacedTimeText(pedido.criado_em, isNew)}</span>
        {valor_total_centavos > 0 && (
          <span className="money font-semibold">{formatCentavos(valor_total_centavos)}</span>
        )}
      </span>
    </button>
  );
});

/** Choosing the order silences it. */
export function RingingMark() {
  // Has no handler of its own: a click on it bubbles to the card or row around it and chooses that
  // order.
  return (
    <span title="Som tocando — clique para silenciar" className="animate-pulse text-warning-ink">
      <BellRing aria-label="Som tocando" className="size-4" />
    </span>
  );
}
