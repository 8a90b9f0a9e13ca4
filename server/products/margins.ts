import type { Produto } from './records/produtos.ts';

type Prices = Pick<Produto, 'custo' | 'preco' | 'preco_atacado' | 'margem' | 'margem_atacado'>;

/**
 * The margins that follow a new cost or price. One that was sent stays as it was sent. Those of a price that a purchase leaves
 * alone stay as well, as the price is worked out from them when the owner wants it to follow the cost.
 */
export function marginsAfter(before: Prices, sent: Partial<Prices>, { isPurchase = false } = {}): Partial<Prices> {
  const { custo, preco, preco_atacado } = { ...before, ...sent };
  const hasNewCost = !isPurchase && custo !== before.custo;
  const margins: Partial<Prices> = {};
  if (sent.margem === undefined && (hasNewCost || preco !== before.preco)) margins.margem = marginOf(preco, custo);
  if (sent.margem_atacado === undefined && (hasNewCost || preco_atacado !== before.preco_atacado)) {
    margins.margem_atacado = preco_atacado ? marginOf(preco_atacado, custo) : null;
  }
  return margins;
}

/** In percent of the cost, to two places. */
export function marginOf(preco: number, custo: number): number {
  return custo > 0 ? Math.round(((preco - custo) / custo) * 10_000) / 100 : 0;
}
