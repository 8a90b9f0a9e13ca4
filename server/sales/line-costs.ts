import { toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { produtos } from '../products/records/produtos.ts';
import type { ItemVenda } from './records/vendas.ts';

/**
 * Writes into the lines of a sale what they cost the shop today: a later price of the supplier doesn't change what they earned.
 * A combo costs what its contents do, which follow it; a service costs nothing.
 */
export function withCosts(company: Records, itens: readonly ItemVenda[]): ItemVenda[] {
  const priced = itens.map((item) => ({ ...item, custo_centavos: costOf(company, item) }));
  let combo: (typeof priced)[number] | undefined;
  for (const item of priced) {
    if (!item.combo_item) combo = item.produto_combo_id ? item : undefined;
    else if (combo) combo.custo_centavos += item.custo_centavos;
  }
  return priced;
}

function costOf(company: Records, { produto_id, quantidade }: ItemVenda): number {
  const produto = produto_id ? company.find(produtos, produto_id) : undefined;
  return toCentavos((produto?.custo ?? 0) * quantidade);
}
