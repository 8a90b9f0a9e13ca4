import type { StorefrontProduct } from '../api/public-store-record.ts';
import { type PromotedPrice, priceWithPromotion, startingPriceCentavos } from '../rules/store-price-rules.ts';

export interface ProductPrice extends PromotedPrice {
  /** Of a product that costs only what its options add. */
  aPartirDe?: number;
  /** In whole percent, above 0. */
  desconto?: number;
}

/** What the menu says about a product's price, in centavos. */
export function productPrice(produto: StorefrontProduct): ProductPrice {
  const price = priceWithPromotion(produto);
  const aPartirDe = startingPriceCentavos(produto);
  const desconto = price.precoOriginal ? Math.round(100 - (price.preco / price.precoOriginal) * 100) : 0;
  return { ...price, ...(aPartirDe && { aPartirDe }), ...(desconto > 0 && { desconto }) };
}
