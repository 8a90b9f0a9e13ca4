import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { freeStock } from '../../products/product-status-rules.ts';
import { buscarProdutoPorId } from '../../products/produtos.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Article, CartItem } from '../cart/cart-item-record.ts';
import { payloadItem } from '../checkout/venda-payload.ts';
import { currentSale } from '../current-sale.ts';
import { inCounterTime } from '../search/look-up-code.ts';

/** Why the stock that is known of an article doesn't cover so much more of it beside the cart; null when it does. */
export function stockRefusal(article: Article, more: number, items: readonly CartItem[]): string | null {
  if (article.estoque == null || article.is_servico || article.is_combo) return null;
  const id = article.produto_id ?? article.id;
  const inCart = items
    .map(payloadItem)
    .filter(({ produto_id }) => produto_id === id)
    .reduce((sum, { quantidade }) => sum + quantidade, 0);
  const available = freeStock(article);
  // Weighed quantities are fractions, whose sums leave a trace in the last digits.
  if (available >= Number((inCart + more).toFixed(6))) return null;
  const onSale = inCart > 0 ? ` (${formatTrimmedDecimal(inCart)} já na venda)` : '';
  return `"${article.nome}" tem ${formatTrimmedDecimal(available)} em estoque${onSale}.`;
}

/**
 * Whether the company sells so much more of an article. What the search found may be older than the last delivery, so only a
 * fresh answer refuses.
 */
export async function isInStock(company: Empresa | null | undefined, article: Article, more: number): Promise<boolean> {
  if (!lacksStock(company, article, more)) return true;
  const latest = await inCounterTime(buscarProdutoPorId(article.produto_id ?? article.id)).catch(() => article);
  const { estoque, estoque_reservado } = latest;
  const refusal = stockRefusal({ ...article, estoque, estoque_reservado }, more, currentSale.get().items);
  if (refusal) toast.error('Estoque insuficiente', refusal);
  return refusal === null;
}

/** As far as is known without asking. */
export function lacksStock(company: Empresa | null | undefined, article: Article, more: number): boolean {
  if (company?.permitir_venda_estoque_zerado !== false) return false;
  return stockRefusal(article, more, currentSale.get().items) !== null;
}
