import { type LateCharges, lateCharges } from '../../data/late-charges.ts';
import { toCentavos } from '../../data/money.ts';
import type { PagamentoVendaPendente, VendaPendente } from '../conta-receber-record.ts';

export interface SaleDebt extends LateCharges {
  /** In the sale's order. */
  installments: OpenInstallment[];
}

export interface OpenInstallment extends LateCharges {
  id: string;
  /** Due date, ISO. */
  prazoPagamento: string | null;
}

/**
 * All that a sale owes today, interest and fine included. Its own `valorPendente` may cover only the first open payment,
 * so several installments are added up here.
 */
export function saleDebt(sale: VendaPendente, today: Date = new Date()): SaleDebt {
  const installments = (sale.pagamentos ?? [])
    .filter(({ status, saldo }) => status === 'pendente' && saldo > 0)
    .map((payment) => openInstallment(payment, today));
  if (installments.length <= 1) {
    return {
      installments,
      totalAtualizadoCentavos: toCentavos(sale.valorPendente),
      jurosCentavos: toCentavos(sale.valorJuros),
      multaCentavos: toCentavos(sale.valorMulta),
      diasAtraso: sale.diasAtraso ?? 0,
    };
  }
  const sum = (field: keyof LateCharges) => installments.reduce((total, one) => total + one[field], 0);
  return {
    installments,
    totalAtualizadoCentavos: sum('totalAtualizadoCentavos'),
    jurosCentavos: sum('jurosCentavos'),
    multaCentavos: sum('multaCentavos'),
    diasAtraso: Math.max(...installments.map(({ diasAtraso }) => diasAtraso)),
  };
}

function openInstallment(payment: PagamentoVendaPendente, today: Date): OpenInstallment {
  const { id, saldo, prazoPagamento } = payment;
  const terms = {
    prazo_pagamento: prazoPagamento,
    juros_dia_percentual: payment.jurosDiaPercentual,
    multa_percentual: payment.multaPercentual,
    dias_carencia: payment.diasCarencia,
  };
  return { id, prazoPagamento, ...lateCharges(terms, toCentavos(saldo), today) };
}
