import { lateCharges } from '../../src/renderer/data/late-charges.ts';
import { oldestFirst } from '../../src/renderer/data/time-order.ts';
import type { Records } from '../frame/records.ts';
import { openCentavos, type Venda, vendas } from './records/vendas.ts';

/** What a sale owes on a day, all its installments with their late charges, in centavos. */
export function debtOf({ pagamentos }: Venda, today: Date = new Date()) {
  const open = pagamentos.filter((pagamento) => openCentavos(pagamento) > 0);
  const charged = open.map((pagamento) => lateCharges(pagamento, openCentavos(pagamento), today));
  const sum = (field: 'jurosCentavos' | 'multaCentavos' | 'totalAtualizadoCentavos') =>
    charged.reduce((total, charges) => total + charges[field], 0);
  return {
    principal: open.reduce((total, pagamento) => total + openCentavos(pagamento), 0),
    juros: sum('jurosCentavos'),
    multa: sum('multaCentavos'),
    total: sum('totalAtualizadoCentavos'),
    diasAtraso: Math.max(0, ...charged.map(({ diasAtraso }) => diasAtraso)),
    prazo: open.map(({ prazo_pagamento }) => prazo_pagamento).sort()[0] ?? null,
  };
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
