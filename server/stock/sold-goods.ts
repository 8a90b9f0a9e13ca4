import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import type { ItemVenda } from '../sales/records/vendas.ts';
import { quantityByProduct } from './stock-check.ts';
import { moveStock } from './stock-moves.ts';

/** One movement for each product of a sale, with what a unit cost that day and what it was sold for. */
export function takeSoldGoods(
  { caller, company }: LoggedInCall,
  numeroVenda: number,
  itens: readonly ItemVenda[],
): void {
  for (const [produto_id, quantidade] of quantityByProduct(itens)) {
    moveStock(company, caller, {
      produto_id,
      tipo: 'saida',
      quantidade,
      motivo: `Venda ID: ${numeroVenda}`,
      custo_unitario_centavos: toCentavos(company.find(produtos, produto_id)?.custo),
      valor_unitario_centavos: unitPrice(itens, produto_id),
    });
  }
}

/** The reason's first words make the history list them as a cancellation, and not as a sale or a purchase. */
export function returnGoods({ caller, company }: LoggedInCall, motivo: string, itens: readonly ItemVenda[]): void {
  for (const [produto_id, quantidade] of quantityByProduct(itens)) {
    const valor_unitario_centavos = unitPrice(itens, produto_id);
    moveStock(company, caller, { produto_id, tipo: 'entrada', quantidade, motivo, valor_unitario_centavos });
  }
}

/** The average over the product's lines. The contents of a combo have no price of their own. */
function unitPrice(itens: readonly ItemVenda[], produtoId: string): number | null {
  const lines = itens.filter(({ produto_id, combo_item }) => produto_id === produtoId && !combo_item);
  const quantity = lines.reduce((sum, { quantidade }) => sum + quantidade, 0);
  const amount = lines.reduce((sum, line) => sum + line.valor_unitario_centavos * line.quantidade, 0);
  return quantity > 0 ? roundCentavos(amount / quantity) : null;
}
