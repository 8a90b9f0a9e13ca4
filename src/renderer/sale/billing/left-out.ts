import { toast } from '../../shell/ui/toast.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { currentSale } from '../current-sale.ts';

/** As it stands in the quote or service order that the sale bills. */
export function billedLine(key: string): CartItem | undefined {
  return currentSale.get().billed?.items.find(({ productId }) => productId === key);
}

/** What a sale leaves out of a quote or service order is closed with the rest. */
export function tellLeftOut(how: string, leftOut: string): void {
  const { os, billed } = currentSale.get();
  const name = os ? `A OS #${os.numero} fica faturada` : 'O orçamento fica faturado';
  // A copy has the quoted prices, and all of the general discount.
  const copying = billed?.desconto ? 'clone o orçamento e confira o desconto geral' : 'clone o orçamento';
  const way = os ? 'faça outra venda' : copying;
  toast.info(`${name} ${how}`, `Para cobrar ${leftOut} depois, ${way}.`, undefined, 'left-out-of-billed');
}
