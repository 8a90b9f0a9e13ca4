import type { AbatimentoResultado } from '../../sales/conta-receber-record.ts';

export type PaymentFigures = ReturnType<typeof paymentFigures>;

/** What a receipt and its second copy tell alike of a debt payment. */
export function paymentFigures(payment: Partial<AbatimentoResultado>) {
  return {
    valorAbatidoCentavos: payment.valor_abatido_centavos ?? 0,
    totalVendaCentavos: payment.total_venda ?? 0,
    recebidoTotalCentavos: payment.recebido_total ?? 0,
    valorRestanteCentavos: payment.valor_restante ?? 0,
    valorJurosCentavos: payment.valor_juros_centavos ?? 0,
    valorMultaCentavos: payment.valor_multa_centavos ?? 0,
    totalAtualizadoCentavos: payment.total_atualizado_centavos ?? 0,
    metodo: payment.metodo,
    quitado: Boolean(payment.quitado),
  };
}
