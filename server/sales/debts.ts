import { lateCharges } from '../../src/renderer/data/late-charges.ts';
import { oldestFirst } from '../../src/renderer/data/time-order.ts';
import type { Records } from '../frame/records.ts';
import { openCentavos, type Venda, vendas } from './records/vendas.ts';

/** What a sale owes on a day, all its installments with their late charges, in centavos. */
export function debtOf(venda: Venda, today: Date = new Date()) {
  const open = openInstallments(venda, today);
  const sum = (field: 'principal' | 'jurosCentavos' | 'multaCentavos' | 'totalAtualizadoCentavos') =>
    open.reduce((total, installment) => total + installment[field], 0);
  return {
    principal: sum('principal'),
    juros: sum('jurosCentavos'),
    multa: sum('multaCentavos'),
    total: sum('totalAtualizadoCentavos'),
    diasAtraso: Math.max(0, ...open.map(({ diasAtraso }) => diasAtraso)),
    prazo: open.map(({ prazo }) => prazo).sort()[0] ?? null,
  };
}

/** In the sale's order. */
export function openInstallments({ pagamentos }: Venda, today: Date) {
  return pagamentos.flatMap((pagamento) => {
    const principal = openCentavos(pagamento);
    if (principal <= 0) return [];
    return { prazo: pagamento.prazo_pagamento, principal, ...lateCharges(pagamento, principal, today) };
  });
}

/** Oldest first. Asked to sort them, the database would walk through every sale by its date. */
export function openSalesOf(company: Records, cliente_id: string): Venda[] {
  const open = company.list(vendas, { where: { cliente_id, recebimento: 'pendente' } });
  return oldestFirst(open, ({ criado_em }) => criado_em);
}

/** What each customer owes, late charges included, in centavos. */
export function debtByCustomer(company: Records): Map<string, number> {
  const debts = new Map<string, number>();
  for (const venda of company.list(vendas, { where: { recebimento: 'pendente' } })) {
    if (venda.cliente_id) debts.set(venda.cliente_id, (debts.get(venda.cliente_id) ?? 0) + debtOf(venda).total);
  }
  return debts;
}
