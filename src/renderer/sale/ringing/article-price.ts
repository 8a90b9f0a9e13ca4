import { toCentavos } from '../../data/money.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { groupsThatPrice } from '../../products/grupo-componentes-record.ts';
import type { Article } from '../cart/cart-item-record.ts';
import type { ModalidadeVenda } from '../venda-payload-record.ts';

/** Today's price in reais, promotion included: of a unit or a kilogram, and of the whole amount once it is weighed or counted. */
export function chargedPrice({ preco_final = 0, preco = 0 }: Article): number {
  return preco_final > 0 ? preco_final : preco;
}

/** Why an article can't be sold where nobody asks for its options: only they give it a price. */
export function optionPriceFault(article: Article): string | null {
  if (!article.tem_componentes || chargedPrice(article) > 0) return null;
  return `O preço de "${article.nome}" vem das opções. Venda no PDV ou em uma comanda.`;
}

/** Where the counter offers no options, only a product that they give its price. Its groups may have to be fetched first. */
export function asksForOptions(article: Article, price: number, offersOptions: boolean): boolean {
  if (!article.tem_componentes || offersOptions) return Boolean(article.tem_componentes);
  const base = toCentavos(price);
  return base <= 0 && (!article.grupos_componentes || groupsThatPrice(base, article.grupos_componentes).length > 0);
}

export function unitPriceOf(article: Article, modalidade: ModalidadeVenda | null): number {
  if (modalidade === 'atacado' && hasWholesalePrice(article)) return article.preco_atacado ?? 0;
  if (!article.quantidade_final) return chargedPrice(article);
  return article.preco_unitario_final || article.preco_unitario || article.preco || 0;
}

export function hasWholesalePrice(article: Article): boolean {
  return (article.preco_atacado ?? 0) > 0 && !isWeighedProduct(article) && !article.is_combo;
}

/** A weighed product as it is handed on: its `preco_final` becomes the amount for that weight. */
export function withWeight<Product extends Article>(product: Product, kilograms: number): Product {
  const price = chargedPrice(product);
  const preco_final = toCentavos(kilograms * price) / 100;
  return { ...product, preco_kg: product.preco_kg || price, peso_kg_final: kilograms, preco_final };
}

/** Products made without a connection have no `preco_kg`. */
export function pricePerKg(product: Article): number {
  return product.preco_kg || toCentavos(chargedPrice(product) / (product.peso_kg_final || 1)) / 100;
}
