import { roundCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { ProductFormState } from './product-form.ts';

export type Prices = Pick<ProductFormState, 'custo' | 'preco' | 'margem' | 'preco_atacado' | 'margem_atacado'>;

/** An edit with what follows from it: a margin sets its price, while cost and prices set the margins. */
export function priceChanges(before: Prices, edit: Partial<Prices>): Partial<Prices> {
  const { custo, preco, margem, preco_atacado, margem_atacado } = { ...before, ...edit };
  return {
    ...edit,
    ...(('custo' in edit || 'preco' in edit) && { margem: marginOf(custo, preco) }),
    ...(('custo' in edit || 'preco_atacado' in edit) && { margem_atacado: marginOf(custo, preco_atacado) }),
    ...('margem' in edit && { preco: priceAt(margem, custo, preco) }),
    ...('margem_atacado' in edit && { preco_atacado: priceAt(margem_atacado, custo, preco_atacado) }),
  };
}

/** In percent of the cost; empty without both. */
export function marginOf(cost: number | null, price: number | null): string {
  if (!cost || !price) return '';
  return (Math.round(((price - cost) * 10_000) / cost) / 100).toFixed(2);
}

function priceAt(margin: string, cost: number | null, price: number | null): number | null {
  const percent = finiteNumber(margin.replace(/[^\d,.-]/g, '').replace(',', '.'));
  if (percent === 0) return null;
  return cost && percent > 0 ? roundCentavos((cost * (100 + percent)) / 100) : price;
}
