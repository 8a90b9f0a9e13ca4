import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';

/** Whether the courier has to collect the money at the door. */
export function deliveryCharge(pedido: DeliveryOrder): 'pago' | 'a prazo' | 'cobrar' {
  if (isIfoodOrder(pedido)) return isPaidToIfood(pedido) ? 'pago' : 'cobrar';

  const codigo = pedido.forma_pagamento_codigo?.trim().toLowerCase() ?? '';
  const method = `${codigo} ${pedido.forma_pagamento_nome?.toLowerCase()}`;
  if (codigo === 'credito_cliente' || /online|saldo tolvarin/.test(method)) return 'pago';
  return codigo === 'prazo' ? 'a prazo' : 'cobrar';
}

export function isIfoodOrder({ integracao_externa, canal_origem }: DeliveryOrder): boolean {
  return [integracao_externa, canal_origem].some((channel) => channel?.trim().toLowerCase() === 'ifood');
}

function isPaidToIfood({ payload_externo }: DeliveryOrder): boolean {
  const payments = payload_externo?.payments;
  const [first] = (Array.isArray(payments) ? payments : payments?.methods) ?? [];
  return (first?.type || first?.paymentType)?.toUpperCase() === 'ONLINE';
}
