import { Badge } from '../../../shell/ui/badge.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { isIfoodOrder } from '../ifood/ifood-order-rules.ts';
import { deliveryOrderStatusBadge } from './order-status-rules.ts';

/** Where an order comes from. */
export function OrderOriginBadge({ pedido }: { pedido: DeliveryOrder }) {
  if (isIfoodOrder(pedido)) return <Badge tone="danger">iFood</Badge>;
  return (
    <Badge tone="accent" className={onSelected}>
      Tolvarin
    </Badge>
  );
}

export function OrderStatusBadge({ pedido }: { pedido: DeliveryOrder }) {
  const { label, tone } = deliveryOrderStatusBadge(pedido);
  return (
    <Badge tone={tone} title={label} className={tone === 'accent' ? onSelected : undefined}>
      <span className="truncate">{label}</span>
    </Badge>
  );
}

/** The chosen order's ground has the badge's colour. */
const onSelected = 'in-aria-selected:bg-surface in-aria-[current=true]:bg-surface';
