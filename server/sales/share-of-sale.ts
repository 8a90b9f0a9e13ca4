import { isOfTheSaleItself } from '../../src/renderer/data/caixa/sale-money.ts';
import { discountedLines } from '../../src/renderer/data/discounted-lines.ts';
import type { ItemVenda, Venda } from './records/vendas.ts';
import { salePayments, soldLines } from './sold-lines.ts';

/**
 * What a sale comes to for one seller: a service of an appointment's comanda counts for whoever did it, all else for whoever
 * made the sale. Undefined when nothing is theirs.
 */
export function shareOfSale(venda: Venda, sellerId: string): Venda | undefined {
  const { agendamento_id, responsavel_venda_id, pagamentos } = venda;
  const sellerOf = ({ colaborador_id }: ItemVenda) => (agendamento_id && colaborador_id) || responsavel_venda_id;
  const itens = venda.itens.filter((item) => sellerOf(item) === sellerId);
  if (itens.length === 0) return undefined;
  if (itens.length === venda.itens.length) return venda;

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
    pagamentos: pagamentos
      .filter(isOfTheSaleItself)
      .map((payment, place) => ({ ...payment, valor_centavos: paid[place] ?? 0 })),
  };
}
