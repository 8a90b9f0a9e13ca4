import type { Venda } from '../sales/records/vendas.ts';
import type { Terms } from './commission-terms.ts';

/** A sale and the terms by which it earns commission. */
export interface SaleWithTerms {
  venda: Venda;
  terms: Terms;
}

/** Names the period that ends with the newest sale of a payment: what was sold in one counts together, paid or not. */
export type PeriodOf = (time: string) => string;

/** Answers what counts together with a sale towards its range. */
export function sumByPeriod<Row extends SaleWithTerms>(
  rows: readonly Row[],
  periodOf: PeriodOf,
  centavosOf: (row: Row) => number,
): (sale: SaleWithTerms) => number {
  const totals = new Map<string, number>();
  for (const row of rows) {
    const period = periodOf(row.venda.criado_em);
    totals.set(period, (totals.get(period) ?? 0) + centavosOf(row));
  }
  return ({ venda }) => totals.get(periodOf(venda.criado_em)) ?? 0;
}

/** Of the first range that reaches the amount; undefined without any range. */
export function rangePercent({ faixas }: Terms, centavos: number): number | undefined {
  const reaching = faixas.find(({ valor_limite_centavos }) => centavos <= (valor_limite_centavos ?? Infinity));
  return (reaching ?? faixas.at(-1))?.percentual;
}
