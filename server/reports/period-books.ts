import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { dayInBrazil, daysInBrazil } from '../frame/sao-paulo-time.ts';
import type { Store } from '../frame/store.ts';
import { paidBills } from '../payables/paid-bills.ts';
import { type Venda, vendas } from '../sales/records/vendas.ts';
import { pagamentosComissao } from '../staff/records/comissoes-pagas.ts';
import { salariosPagos } from '../staff/records/salarios-pagos.ts';
import { vales } from '../staff/records/vales.ts';
import { salesBetween } from './sales-reading.ts';

/** Whole days in Brazil, yyyy-mm-dd, both included. */
export interface Period {
  first: string;
  last: string;
}

/** All that a business took in and spent in a period, in centavos: every figure of the reports is a sum over these entries. */
export interface PeriodBooks {
  /** Neither cancelled nor refunded, oldest first. */
  vendas: readonly Venda[];
  taxas: FeeEntry[];
  contas: BillEntry[];
  salarios: StaffEntry[];
  comissoes: StaffEntry[];
  vales: StaffEntry[];
}

interface Entry {
  dia: string;
  valor_centavos: number;
}

/** What a payment cost, on the day on which it came in. `valor_centavos` is the payment. */
export interface FeeEntry extends Entry {
  metodo: string;
  taxa_centavos: number;
}

export interface BillEntry extends Entry {
  id: string;
  descricao: string;
  categoria_nome: string | null;
  juros_centavos: number;
  multa_centavos: number;
  desconto_centavos: number;
  outros_encargos_centavos: number;
}

export interface StaffEntry extends Entry {
  id: string;
  colaborador_id: string;
  /** The lines that a commission payment covers. */
  itens: number;
  criado_em: string;
}

export function periodOf({ startDate, endDate }: Record<string, string | undefined>): Period {
  const [first, last] = [startDate, endDate].map((day = '') => {
    if (/^\d{4}-\d\d-\d\d$/.test(day) && !Number.isNaN(Date.parse(day))) return day;
    throw new Refusal(400, 'PERIODO_INVALIDO', 'Informe o início e o fim do período.');
  });
  return { first: String(first), last: String(last) };
}

export function readBooks(store: Store, company: Records, period: Period): PeriodBooks {
  const { from, to } = daysInBrazil(period.first, period.last);
  const sales = salesBetween(store, company, { from, to });
  // The debt of an older sale or the difference of an exchange may have been paid by card in the period.
  const paidSince = company
    .list(vendas, { where: { atualizado_em: { from }, criado_em: { to: from } } })
    .filter(({ status }) => status === 'concluida');
  // What became store credit stays in the shop, and its fee was paid.
  const refunded = company
    .list(vendas, { where: { desfeita_em: { from }, criado_em: { to } } })
    .filter(({ status }) => status === 'estornada');
  const bills = paidBills(company, period);
  const isWithin = ({ dia }: { dia: string }) => dia >= period.first && dia <= period.last;
  return {
    vendas: sales,
    taxas: [...paidSince, ...sales, ...refunded].flatMap(feesOf).filter(isWithin),
    contas: bills.filter(({ colaborador_id }) => !colaborador_id),
    salarios: [
      ...company
        .list(salariosPagos)
        .map((paid) => ({ ...paid, dia: paid.data_pagamento ?? paid.vencimento, itens: 1 }))
        .filter(isWithin),
      ...bills.flatMap(({ colaborador_id, ...bill }) =>
        colaborador_id ? { ...bill, colaborador_id, valor_centavos: billCentavos(bill), itens: 1 } : [],
      ),
    ],
    comissoes: company.list(pagamentosComissao, { where: { criado_em: { from, to } } }).map((paid) => ({
      ...paid,
      dia: dayInBrazil(paid.criado_em),
      valor_centavos: paid.pago_centavos,
      itens: paid.quantidade_itens,
    })),
    vales: company
      .list(vales, { where: { data_vale: { from: period.first, to: period.last } } })
      .map((vale) => ({ ...vale, dia: vale.data_vale, itens: 1 })),
  };
}

/** What a bill took in the end. Advances are among a salary's discounts: they were spent before. */
export function billCentavos(conta: BillEntry): number {
  const { valor_centavos, juros_centavos, multa_centavos, desconto_centavos, outros_encargos_centavos } = conta;
  return valor_centavos + juros_centavos + multa_centavos - desconto_centavos + outros_encargos_centavos;
}

/** What was paid on a comanda before it became a sale counts with the sale. */
function feesOf({ criado_em: soldAt, pagamentos }: Venda): FeeEntry[] {
  return pagamentos.map(({ criado_em, metodo, valor_centavos, taxa_centavos }) => ({
    dia: dayInBrazil(criado_em < soldAt ? soldAt : criado_em),
    metodo,
    valor_centavos,
    taxa_centavos,
  }));
}
