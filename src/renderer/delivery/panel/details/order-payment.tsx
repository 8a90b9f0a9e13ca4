import { PaymentMethodIcon } from '../../../shell/payment-method-icon.tsx';
import { Badge } from '../../../shell/ui/badge.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { ifoodPaymentMode } from '../ifood/ifood-order-rules.ts';

/** How an order is paid, and whether the marketplace has the money already. */
export function OrderPayment({ pedido }: { pedido: DeliveryOrder }) {
  const { forma_pagamento_nome, forma_pagamento_icon } = pedido;
  if (!forma_pagamento_nome) return <Badge tone="warning">A definir</Badge>;
  const mode = ifoodPaymentMode(pedido);
  return (
    <p className="flex items-center gap-2 font-medium">
      <PaymentMethodIcon iconClass={forma_pagamento_icon} />
      <span className="min-w-0">{forma_pagamento_nome}</span>
      {mode === 'ONLINE' && <Badge tone="success">Online</Badge>}
      {mode === 'OFFLINE' && <Badge tone="warning">Presencial</Badge>}
    </p>
  );
}
