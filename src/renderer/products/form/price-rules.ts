import { roundCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { marginText } from '../margin-rules.ts';
import type { ProductFormState } from './product-form.ts';

export type Prices = Pick<ProductFormState, 'custo' | 'preco' | 'margem' | 'preco_atacado' | 'margem_atacado'>;

/** An edit with what follows from it: a margin sets its price, while cost and prices set the margins. */
export function priceChanges(before: Prices, edit: Partial<Prices>): Partial<Prices> {
  const { custo, preco, margem, preco_atacado, margem_atacado } = { ...before, ...edit };
  return {
    ...edit,
    ...(('custo' in edit || 'preco' in edit) && { margem: marginText(preco, custo) }),
    ...(('custo' in edit || 'preco_atacado' in edit) && { margem_atacado: marginText(preco_atacado, custo) }),
    ...('margem' in edit && { preco: priceAt(margem, custo, preco) }),
    ...('margem_atacado' in edit && { preco_atacado: priceAt(margem_atacado, custo, preco_atacado) }),
  };
}

function priceAt(margin: string, cost: number | null, price: number | null): number | null {
  const percent = finiteNumber(margin.replace(/[^\d,.-]/g, '').replace(',', '.'));
  if (percent === 0) return null;
  return cost && percent > 0 ? roundCentavos((cost * (100 + percent)) / 100) : price;
}
