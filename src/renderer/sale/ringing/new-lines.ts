import { toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import type { Article, CartItem, CartItemComponente } from '../cart/cart-item-record.ts';
import type { ModalidadeVenda } from '../venda-payload-record.ts';
import { chargedPrice, pricePerKg, unitPriceOf } from './article-price.ts';

export interface RungArticle {
  article: Article;
  quantity: number;
  modalidade: ModalidadeVenda | null;
  /** Present when the cashier was asked, even if nothing was chosen. */
  options?: ChosenOptions;
}

export interface ChosenOptions {
  componentes: CartItemComponente[];
  extraCentavos: number;
}

/** The cart with one more article. What is weighed or has options gets a line of its own; all else joins its like. */
export function withArticle(items: readonly CartItem[], rung: RungArticle, now: number): CartItem[] {
  const { article, quantity, options } = rung;
  const isWeighed = isWeighedProduct(article);
  if (isWeighed || options) {
    return [
      ...items,
      {
        ...(isWeighed ? weighedLine(rung) : unitLine(rung)),
        productId: ownKey(items, article, now),
        produtoId: article.id,
        ...(options?.componentes.length ? options : {}),
      },
    ];
  }
  const like = items.find((item) => isLineOf(item, article));
  if (like) return items.map((item) => (item === like ? withMore(item, quantity) : item));
  return [...items, { ...unitLine(rung), ...kindOf(article) }];
}

/** An item without registration. */
export function avulsoLine(nome: string, valor: number): CartItem {
  const id = newId();
  const product: Article = { id, nome, preco_final: valor, tipo: 'adicional' };
  return { ...unitLine({ article: product, quantity: 1, modalidade: null }), tipo: 'adicional' };
}

function unitLine({ article, quantity, modalidade, options }: RungArticle): CartItem {
  const unitPrice = (toCentavos(unitPriceOf(article, modalidade)) + (options?.extraCentavos ?? 0)) / 100;
  const total = toCentavos(quantity * unitPrice) / 100;
  return { productId: article.id, product: article, quantity, unitPrice, discount: 0, total };
}

function weighedLine({ article, quantity, options }: RungArticle): CartItem {
  const unitPrice = pricePerKg(article);
  const amount = article.peso_kg_final ? chargedPrice(article) : quantity * unitPrice;
  const total = (toCentavos(amount) + (options?.extraCentavos ?? 0)) / 100;
  const kilograms = article.peso_kg_final || quantity;
  return { productId: article.id, product: article, quantity: kilograms, unitPrice, discount: 0, total };
}

function ownKey(items: readonly CartItem[], article: Article, now: number): string {
  const key = `${article.id}_${now}`;
  return items.some(({ productId }) => productId === key) ? ownKey(items, article, now + 1) : key;
}

function isLineOf(item: CartItem, { id, is_servico, servico_id, is_combo, combo_id }: Article): boolean {
  if (is_servico) return item.servicoId === servico_id;
  return is_combo ? item.comboId === combo_id : item.productId === id;
}

/** At the line's own price, which may have been edited or quoted. */
function withMore(item: CartItem, more: number): CartItem {
  const quantity = Number((item.quantity + more).toFixed(6));
  return { ...item, quantity, total: (toCentavos(quantity * item.unitPrice) - toCentavos(item.discount)) / 100 };
}

function kindOf({ is_servico, servico_id, is_combo, combo_id }: Article): Partial<CartItem> {
  if (is_servico) return { servicoId: servico_id, tipo: 'servico' };
  return is_combo ? { comboId: combo_id } : {};
}
