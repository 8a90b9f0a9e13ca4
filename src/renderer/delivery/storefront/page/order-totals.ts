import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import { onlinePaymentFeeCentavos } from '../rules/payment-method-rules.ts';
import type { StorefrontState } from './storefront-state.ts';

/** All in centavos. */
export interface OrderTotals {
  subtotal: number;
  descontoCupom: number;
  taxaEntrega: number;
  /** What the chosen online method costs the customer. */
  taxaServico: number;
  total: number;
}

type Order = Pick<StorefrontState, 'sacola' | 'cupomAplicado' | 'tipoEntrega' | 'dadosCliente'>;

/** Bag, review, payment sheets and the order that is sent all take their amounts from here. */
export function orderTotals(order: Order, store: PublicDeliveryStore | undefined): OrderTotals {
  const subtotal = bagSubtotal(order.sacola);
  const descontoCupom = order.cupomAplicado?.valor_desconto_centavos ?? 0;
  const taxaEntrega = order.tipoEntrega === 'entrega' ? (store?.configuracoes.taxa_entrega_fixa_centavos ?? 0) : 0;
  const { forma } = chosenPayment(order.dadosCliente.formaPagamentoId, store?.formas_pagamento ?? []);
  const taxaServico = onlinePaymentFeeCentavos(forma, store?.configuracoes);
  const total = Math.max(0, subtotal - descontoCupom + taxaEntrega + taxaServico);
  return { subtotal, descontoCupom, taxaEntrega, taxaServico, total };
}

export function bagSubtotal(sacola: StorefrontState['sacola']): number {
  return sacola.reduce((sum, line) => sum + line.preco_unitario_centavos * line.quantidade, 0);
}

export function bagUnits(sacola: StorefrontState['sacola']): number {
  return sacola.reduce((sum, { quantidade }) => sum + quantidade, 0);
}
