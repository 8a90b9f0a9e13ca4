import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { moveStock } from '../stock-moves.ts';

/** Buys back what the demonstration has sold, at the product's cost. */
export function restock(
  { caller, company }: LoggedInCall,
  sold: Iterable<[produtoId: string, quantity: number]>,
): void {
  for (const [produto_id, quantidade] of sold) {
    const custo_unitario_centavos = toCentavos(company.get(produtos, produto_id).custo);
    const purchase = { motivo: 'Compra NF 6120 · Reposição', custo_unitario_centavos };
    moveStock(company, caller, { produto_id, tipo: 'entrada', quantidade, ...purchase });
  }
}
