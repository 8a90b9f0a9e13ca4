import { isOfTheSaleItself } from '../../src/renderer/data/caixa/sale-money.ts';
import { discountedLines } from '../../src/renderer/data/discounted-lines.ts';
import { type ItemVenda, isChargedInFull, type PagamentoVenda, type Venda } from './records/vendas.ts';

/** A line of a sale with what came in for it, and what it cost. */
export interface SoldLine {
  item: ItemVenda;
  receita_centavos: number;
  custo_centavos: number;
}

/** The contents of a combo are no lines of their own. */
export function soldLines({ itens, ...sale }: SoldSale): SoldLine[] {
  const lines = itens.filter(({ combo_item }) => !combo_item);
  const received = discountedLines(
    lines.map(({ total_centavos }) => total_centavos),
    sale,
    (place) => isChargedInFull(lines[place]),
  );
  return lines.map((item, place) => ({
    item,
    receita_centavos: received[place] ?? 0,
    custo_centavos: item.custo_centavos ?? 0,
  }));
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
