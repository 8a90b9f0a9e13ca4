import { finiteNumber } from '../data/numbers.ts';

/** What a comanda's line takes from the stock: a weighed portion is one unit of so many kilograms. */
export function goodsTaken({ quantidade, peso_kg }: { quantidade?: unknown; peso_kg?: unknown }): number {
  return Number((finiteNumber(quantidade) * (finiteNumber(peso_kg) || 1)).toFixed(3));
}
