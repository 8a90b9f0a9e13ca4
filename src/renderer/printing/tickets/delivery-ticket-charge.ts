import type { DeliveryOrder, DeliveryOrderStatus } from '../../delivery/pedido-delivery-record.ts';

/**
 * Whether the courier has to collect the money at the door. Nothing is handed over
 * of a refused order, or while the site awaits its money.
 */
export function deliveryCharge(pedido: DeliveryOrder): 'pago' | 'não pago' | 'cancelado' | 'a prazo' | 'cobrar' {
  if (pedido.status === 'recusado' || pedido.status === 'cancelado') return 'cancelado';
  if (cameThroughIfood(pedido)) return isPaidToIfood(pedido) ? 'pago' : 'cobrar';

  const codigo = pedido.forma_pagamento_codigo?.trim().toLowerCase() ?? '';
  const method = `${codigo} ${pedido.forma_pagamento_nome?.toLowerCase()}`;
  if (codigo === 'credito_cliente' || method.includes('saldo tolvarin')) return 'pago';
  if (method.includes('online')) return UNPAID.includes(pedido.status) ? 'não pago' : 'pago';
  return codigo === 'prazo' ? 'a prazo' : 'cobrar';
}

/** Such an order got no further than the payment on the site. */
const UNPAID: readonly DeliveryOrderStatus[] = ['aguardando_pagamento', 'expirado', 'falha_pagamento'];

export function cameThroughIfood({ integracao_externa, canal_origem }: DeliveryOrder): boolean {
  return [integracao_externa, canal_origem].some((channel) => channel?.trim().toLowerCase() === 'ifood');
}

function isPaidToIfood({ payload_externo }: DeliveryOrder): boolean {
  const payments = payload_externo?.payments;
  const [first] = (Array.isArray(payments) ? payments : payments?.methods) ?? [];
  return (first?.type || first?.paymentType)?.toUpperCase() === 'ONLINE';
}
