import { marginOf } from '../../src/renderer/products/margin-rules.ts';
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
  if (sent.margem === undefined && (hasNewCost || preco !== before.preco)) margins.margem = storedMargin(preco, custo);
  if (sent.margem_atacado === undefined && (hasNewCost || preco_atacado !== before.preco_atacado)) {
    margins.margem_atacado = preco_atacado ? storedMargin(preco_atacado, custo) : null;
  }
  return margins;
}

/** To two places, and 0 without a cost. */
export function storedMargin(preco: number, custo: number): number {
  return Math.round((marginOf(preco, custo) ?? 0) * 100) / 100;
}
