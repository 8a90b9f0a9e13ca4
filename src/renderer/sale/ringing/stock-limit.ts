import type { Empresa } from '../../data/company/empresa-record.ts';
import { finiteNumber, formatTrimmedDecimal } from '../../data/numbers.ts';
import { freeStock } from '../../products/product-status-rules.ts';
import { buscarProdutoPorId } from '../../products/produtos.ts';
import { toast } from '../../shell/ui/toast.ts';
import { stockShortage } from '../../stock/demand-stock.ts';
import type { Article, CartItem } from '../cart/cart-item-record.ts';
import { payloadItem } from '../checkout/venda-payload.ts';
import { currentSale } from '../current-sale.ts';
import { inCounterTime } from '../search/look-up-code.ts';

/** Why the stock that is known of an article doesn't cover so much more of it beside the cart; null when it does. */
export function stockRefusal(article: Article, more: number, items: readonly CartItem[]): string | null {
  if (article.estoque == null || article.is_servico || article.is_combo) return null;
  const id = article.produto_id ?? article.id;
  const sold = items.map(payloadItem).filter(({ produto_id }) => produto_id === id);
  const inCart = withoutTrace(sold.reduce((sum, { quantidade }) => sum + quantidade, 0));
  if (freeStock(article) >= withoutTrace(inCart + more)) return null;

  const reserved = finiteNumber(article.estoque_reservado);
  const taken = [
    reserved > 0 && `${formatTrimmedDecimal(reserved)} ${reserved > 1 ? 'reservados' : 'reservado'}`,
    inCart > 0 && `${formatTrimmedDecimal(inCart)} já na venda`,
  ].filter(Boolean);
  const stock = `"${article.nome}" tem ${formatTrimmedDecimal(Math.max(0, article.estoque))} em estoque`;
  return taken.length > 0 ? `${stock} (${taken.join(', ')}).` : `${stock}.`;
}

/** Weighed quantities are fractions, whose sums leave a trace in the last digits. */
const withoutTrace = (quantity: number) => Number(quantity.toFixed(6));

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

/**
 * What the sale has more of than other stations have left. None of one that is being paid by PIX, or that the server may hold
 * already.
 */
export async function shortageOfSale(): Promise<string | null> {
  const { items, pixCharge, unansweredCentavos, preVendaId, billed, isRestored } = currentSale.get();
  if (items.length === 0 || pixCharge || unansweredCentavos !== null) return null;
  const wasJustRungUp = !preVendaId && !billed && !isRestored;
  const freeLately = items.map((line) => [payloadItem(line).produto_id ?? '', freeStock(line.product)] as const);
  return stockShortage(items.map(payloadItem), new Map(wasJustRungUp ? freeLately : []));
}
