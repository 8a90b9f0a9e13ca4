import { finiteNumber } from '../data/numbers.ts';

interface BilledItem {
  status?: unknown;
  quantidade?: unknown;
  total_centavos?: unknown;
}

/** What a comanda's lines come to. */
export function comandaItemsTotal(items: readonly BilledItem[]): { total_centavos: number; total_itens: number } {
  const billed = items.filter(isBilled);
  const quantity = billed.reduce((sum, { quantidade }) => sum + finiteNumber(quantidade), 0);
  return {
    total_centavos: billed.reduce((sum, { total_centavos }) => sum + finiteNumber(total_centavos), 0),
    // Weighed quantities are fractions, whose sums leave a trace in the last digits.
    total_itens: Number(quantity.toFixed(3)),
  };
}

export function isBilled({ status }: BilledItem): boolean {
  return status !== 'cancelado';
}
