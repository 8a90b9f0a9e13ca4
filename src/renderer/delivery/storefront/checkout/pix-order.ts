import type { DeliveryOrderCreated, PublicDeliveryOrder } from '../api/public-order-record.ts';

/** Paid, accepted or over: there is nothing left to pay, and the tracking page tells the rest. */
export function isPixSettled({ status, status_pagamento }: PublicDeliveryOrder): boolean {
  return status_pagamento === 'pago' || settledStatuses.has(status);
}

const settledStatuses = new Set<PublicDeliveryOrder['status']>([
  'pago',
  'aceito',
  'em_preparo',
  'preparando',
  'pronto',
  'saiu_entrega',
  'entregue',
  'recusado',
  'cancelado',
  'expirado',
  'falha_pagamento',
]);

/** The order as it was last read, and until then as it was created. */
export function pixOrderOf(created: DeliveryOrderCreated | null, read: PublicDeliveryOrder | null) {
  const payment = created?.pagamento_online;
  return {
    numeroPedido: String(created?.numero_pedido ?? ''),
    valorTotalCentavos: created?.valor_total_centavos ?? 0,
    statusPedido: read?.status ?? created?.status ?? null,
    statusPagamento: read?.status_pagamento || payment?.status_pagamento || null,
    pixQrCode: read?.pix_qr_code || payment?.pix_qr_code || null,
    pixCopiaCola: read?.pix_copia_cola || payment?.pix_copia_cola || null,
    mostrarConfirmacaoSandbox: payment?.sandbox_confirmavel === true,
  };
}
