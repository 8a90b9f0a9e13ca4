/*
 * Cuts a sale down to what one seller sold, so that it can be read like any other sale. The
 * seller's lines are picked first, then their discounted revenue is summed, and the sale's
 * payments are scaled to that sum. A seller of every line gets the very same object back.
 */
import { isOfTheSaleItself } from '../../src/renderer/data/caixa/sale-money.ts';
import { discountedLines } from '../../src/renderer/data/discounted-lines.ts';
import { sellerOf, type Venda } from './records/vendas.ts';
import { salePayments, soldLines } from './sold-lines.ts';

/** What a sale comes to for one of its sellers. Undefined when nothing is theirs. */
export function shareOfSale(venda: Venda, sellerId: string): Venda | undefined {
  const itens = venda.itens.filter((item) => sellerOf(venda, item) === sellerId);
  if (itens.length === 0) return undefined;
  if (itens.length === venda.itens.length) return venda;

  // The discount is spread over the whole sale before the seller's lines are picked, since a part
  // of the lines alone would take all of it.
  const lines = soldLines(venda).filter(({ item }) => itens.includes(item));
  const total_centavos = lines.reduce((sum, { receita_centavos }) => sum + receita_centavos, 0);
  const gross = lines.reduce((sum, { item }) => sum + item.total_centavos, 0);
  const paid = discountedLines(
    salePayments(venda).map(({ valor_centavos }) => valor_centavos),
    { total_centavos, desconto_geral_centavos: 0 },
  );
  return {
    ...venda,
    itens,
    total_centavos,
    desconto_geral_centavos: gross - total_centavos,
    pagamentos: venda.pagamentos
      .filter(isOfTheSaleItself)
      .map((payment, place) => ({ ...payment, valor_centavos: paid[place] ?? 0 })),
  };
}
