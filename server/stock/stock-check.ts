import { formatNumberBR } from '../../src/renderer/data/numbers.ts';
import { freeStock } from '../../src/renderer/products/product-status-rules.ts';
import { Refusal } from '../frame/refusal.ts';
import { produtos } from '../products/records/produtos.ts';
import { type CompanyCall, ownCompany } from '../settings/own-company.ts';
import { roundAmount } from './stock-moves.ts';

interface Goods {
  produto_id?: string | null;
  quantidade: number;
}

/**
 * Refuses more of a product than is free, unless the company sells without stock. What others have ordered and not taken yet isn't
 * free either, for an order on a comanda or for delivery.
 */
export function demandStock(
  call: CompanyCall,
  wanted: readonly Goods[],
  orderedBefore: (produto_id: string) => number = () => 0,
): void {
  if (ownCompany(call).permitir_venda_estoque_zerado) return;
  for (const [produto_id, quantidade] of quantityByProduct(wanted)) {
    const produto = call.company.find(produtos, produto_id);
    if (!produto) continue;
    const held = orderedBefore(produto_id);
    const free = Math.max(0, roundAmount(freeStock(produto) - held));
    if (free >= quantidade) continue;
    const available = `(disponível: ${formatNumberBR(free)}${held > 0 ? ' além do que já foi pedido' : ''})`;
    throw new Refusal(
      409,
      'ESTOQUE_INSUFICIENTE',
      `Produto "${produto.nome}" está sem estoque suficiente ${available}.`,
    );
  }
}

export function quantityByProduct(items: readonly Goods[]): Map<string, number> {
  const quantities = new Map<string, number>();
  for (const { produto_id, quantidade } of items) {
    if (produto_id) quantities.set(produto_id, roundAmount((quantities.get(produto_id) ?? 0) + quantidade));
  }
  return quantities;
}
