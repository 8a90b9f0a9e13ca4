import { isOfTheSaleItself } from '../../src/renderer/data/caixa/resumo-caixa.ts';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import type { ItemVenda, PagamentoVenda, Venda } from '../sales/records/vendas.ts';

/** A line of a sale with what came in for it, and what it cost. */
export interface SoldLine {
  item: ItemVenda;
  receita_centavos: number;
  custo_centavos: number;
}

/** A discount on the whole sale takes its share of each line, to the centavo. The contents of a combo are no lines of their own. */
export function soldLines({ itens, total_centavos, desconto_geral_centavos }: SoldSale): SoldLine[] {
  const lines = itens.filter(({ combo_item }) => !combo_item);
  let grossLeft = lines.reduce((sum, item) => sum + item.total_centavos, 0);
  let discountLeft = Math.min(grossLeft, Math.max(desconto_geral_centavos, grossLeft - total_centavos));
  return lines.map((item) => {
    const discount = grossLeft > 0 ? roundCentavos((discountLeft * item.total_centavos) / grossLeft) : 0;
    grossLeft -= item.total_centavos;
    discountLeft -= discount;
    return { item, receita_centavos: item.total_centavos - discount, custo_centavos: item.custo_centavos ?? 0 };
  });
}

/** How a sale was paid when it was made: its amounts add up to its total, whatever of a debt was paid since. */
export function salePayments({ pagamentos, total_centavos }: PaidSale): { metodo: string; valor_centavos: number }[] {
  const own = pagamentos.filter(isOfTheSaleItself);
  // An exchange may have changed what was left of a debt, which is no payment of the sale itself.
  const change = total_centavos - own.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  return own.map(({ metodo, valor_centavos }, place) => ({
    metodo,
    valor_centavos: valor_centavos + (place === own.length - 1 ? change : 0),
  }));
}

export function saleMethod(venda: PaidSale): string {
  const methods = new Set(salePayments(venda).map(({ metodo }) => metodo));
  return methods.size > 1 ? 'pagamento_misto' : ([...methods][0] ?? '');
}

type SoldSale = Pick<Venda, 'itens' | 'total_centavos' | 'desconto_geral_centavos'>;
type PaidSale = Pick<Venda, 'total_centavos'> & {
  pagamentos: readonly Pick<PagamentoVenda, 'metodo' | 'valor_centavos' | 'metadados'>[];
};
