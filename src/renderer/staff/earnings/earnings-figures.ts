/*
 * Turns the record of a member's pay into the figures and entries that the earnings page shows.
 * Pending amounts are summed by kind, and received salaries and commissions are brought to one
 * shape and merged into a single list. Each amount is converted to centavos before any adding.
 */
import { toCentavos } from '../../data/money.ts';
import type { MeusRecebimentos, TipoRecebimento } from './recebimento-record.ts';

/** In centavos. */
export function pendingFigures({ pendentes }: MeusRecebimentos) {
  const salarios = sumOf(pendentes.salarios);
  const servicos = sumOf(pendentes.comissoes_servicos);
  const produtos = sumOf(pendentes.comissoes_produtos);
  const vales = sumOf(pendentes.vales);
  // Goes below zero when the advances exceed the rest: 100 reais of salary against 150 of advances
  // gives 10000 - 15000 = -5000.
  return { salarios, servicos, produtos, vales, aReceber: salarios + servicos + produtos - vales };
}

export interface ReceivedEntry {
  /** Salaries and commissions are numbered apart. */
  key: string;
  id: string;
  tipo: TipoRecebimento;
  centavos: number;
  /** Begins with yyyy-mm-dd. */
  data: string;
}

/** Salaries and commissions together, the newest first. */
export function receivedEntries({ recebidos }: MeusRecebimentos): ReceivedEntry[] {
  const salarios = recebidos.salarios.map(({ id, valor, data_pagamento, vencimento }) =>
    entry('salario', id, valor, data_pagamento || vencimento),
  );
  const comissoes = recebidos.comissoes.map(({ id, total_pago, data_pagamento }) =>
    entry('comissao', id, total_pago, data_pagamento),
  );
  // Comparing as text is enough for yyyy-mm-dd, and a time after the day does no harm:
  // '2026-03-06T10:00:00Z' still comes ahead of '2026-03-05'. The spread makes a new array, so
  // sorting in place leaves the cached lists untouched.
  return [...salarios, ...comissoes].sort((a, b) => b.data.localeCompare(a.data));
}

function entry(tipo: TipoRecebimento, id: string, valor: number, data: string): ReceivedEntry {
  // A missing day becomes empty text, since `localeCompare` would otherwise be called on nothing
  // and throw; such an entry sorts last.
  return { key: `${tipo} ${id}`, id, tipo, centavos: toCentavos(valor), data: data ?? '' };
}

function sumOf(rows: readonly { valor: number }[]): number {
  return rows.reduce((sum, { valor }) => sum + toCentavos(valor), 0);
}
