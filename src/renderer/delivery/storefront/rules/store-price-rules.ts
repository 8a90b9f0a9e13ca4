import { roundCentavos, toCentavos } from '../../../data/money.ts';
import { groupExtra } from '../../../products/grupo-componentes-record.ts';
import type { StorefrontOptionGroup, StorefrontProduct } from '../api/public-store-record.ts';

/** One chosen unit of an option; an option chosen twice is two of these. */
export interface SelectedOption {
  grupo_produto_id: string;
  grupo_id: string;
  grupo_nome: string;
  componente_id: string;
  componente_nome: string;
  preco_adicional_centavos: number;
}

export interface PromotedPrice {
  preco: number;
  /** Of a product in promotion. */
  precoOriginal?: number;
  emPromocao: boolean;
}

type PricedProduct = Pick<
  StorefrontProduct,
  | 'preco_centavos'
  | 'promocao'
  | 'promocao_data_inicio'
  | 'promocao_data_fim'
  | 'preco_promocional'
  | 'desconto_percentual'
>;

/** What a product costs now, without its options, in centavos. A promotional price goes before a percentage. */
export function priceWithPromotion(product: PricedProduct, now: Date = new Date()): PromotedPrice {
  const base = Number(product.preco_centavos);
  const promotional = promotionRunsAt(product, now) ? promotionalPrice(product, base) : undefined;
  if (promotional === undefined) return { preco: base, emPromocao: false };
  return { preco: promotional, precoOriginal: base, emPromocao: true };
}

function promotionalPrice(product: PricedProduct, base: number): number | undefined {
  const [price, percentage] = [Number(product.preco_promocional), Number(product.desconto_percentual)];
  if (price > 0) return toCentavos(price);
  return percentage > 0 ? base - roundCentavos((base * percentage) / 100) : undefined;
}

function promotionRunsAt(product: PricedProduct, now: Date): boolean {
  if (!product.promocao) return false;
  const begins = product.promocao_data_inicio && instantOf(product.promocao_data_inicio, '00:00:00');
  const ends = product.promocao_data_fim && instantOf(product.promocao_data_fim, '23:59:59.999');
  return (!begins || begins <= now) && (!ends || now <= ends);
}

/** A plain day, also one that was stored as its midnight in UTC, is that whole day in São Paulo. */
function instantOf(bound: string, timeOfDay: string): Date {
  const day = /^(\d{4}-\d\d-\d\d)(T00:00(:00(\.0+)?)?(Z|\+00:00))?$/.exec(bound.trim())?.[1];
  return new Date(day ? `${day}T${timeOfDay}-03:00` : bound);
}

/** The "a partir de" price, in centavos, of a product that costs only what its options add. */
export function startingPriceCentavos(product: StorefrontProduct): number | undefined {
  const groups = product.grupos_componentes ?? [];
  const extras = groups.flatMap(optionPrices).filter((price) => price > 0);
  if (priceWithPromotion(product).preco > 0 || extras.length === 0) return undefined;

  const least = groups.filter(({ obrigatorio }) => obrigatorio).reduce((sum, group) => sum + leastExtra(group), 0);
  return least || Math.min(...extras);
}

/** What the cheapest allowed choice of a group adds. */
function leastExtra(group: StorefrontOptionGroup): number {
  const prices = optionPrices(group)
    .filter((price) => price >= 0)
    .sort((one, other) => one - other);
  // Of the dearest chosen option, the least is the cheapest of all.
  const count = group.tipo_calculo === 'maior' ? 1 : group.minimo_escolhas || 1;
  return groupExtra(group.tipo_calculo ?? 'soma', prices.slice(0, count));
}

function optionPrices({ componentes }: StorefrontOptionGroup): number[] {
  return componentes.map((option) => option.preco_adicional_centavos ?? 0);
}

type PricedOption = Pick<SelectedOption, 'grupo_produto_id' | 'preco_adicional_centavos'>;

/** What the chosen options add to one unit, in centavos, as each of the product's groups reckons. */
export function optionsExtraCentavos(
  chosen: readonly PricedOption[] = [],
  groups: readonly Pick<StorefrontOptionGroup, 'id' | 'tipo_calculo'>[] = [],
): number {
  const pricesOf = (options: readonly PricedOption[]) => options.map((option) => option.preco_adicional_centavos ?? 0);
  if (groups.length === 0) return groupExtra('soma', pricesOf(chosen));
  return groups.reduce((sum, { id, tipo_calculo = 'soma' }) => {
    return sum + groupExtra(tipo_calculo, pricesOf(chosen.filter((option) => option.grupo_produto_id === id)));
  }, 0);
}

/** The same for the same options, in whatever order they were chosen. */
export function optionsKey(chosen: readonly Pick<SelectedOption, 'grupo_produto_id' | 'componente_id'>[] = []): string {
  return chosen
    .map(({ grupo_produto_id, componente_id }) => `${grupo_produto_id}:${componente_id}`)
    .sort()
    .join('|');
}
