import { saoPauloDay } from '../data/days.ts';
import type { Produto } from '../products/produto-record.ts';
import type { MovimentoEstoque } from './movements/movimentos-estoque-record.ts';

/**
 * Suppliers give goods away for nothing or for a centavo, which says nothing of what the product costs. More than that corrects a
 * cost that was typed without its comma. The known cost is null where it is hidden from the user.
 */
export function isGift(price: number, knownCost: number | null): boolean {
  return price <= Math.min(0.01, (knownCost ?? Number.POSITIVE_INFINITY) / 50);
}

/** Such a price may be a package's, or mistyped. What isn't for sale may have any price. */
export function costsFarMore(price: number, { custo, preco, custo_oculto }: Produto): boolean {
  const isTwice = !custo_oculto && custo > 0 && price >= 2 * custo;
  return isTwice || (custo < preco && price > preco);
}

export function purchaseDay({ data_compra, criado_em }: MovimentoEstoque): string {
  return data_compra?.slice(0, 10) || saoPauloDay(criado_em);
}

/** Whether the history has a purchase of a later day that tells what the product costs. */
export function isBoughtSince(day: string, history: readonly MovimentoEstoque[]): boolean {
  return history.some(
    (movimento) =>
      movimento.tipo === 'entrada' && (movimento.custo_unitario_centavos ?? 0) > 1 && purchaseDay(movimento) > day,
  );
}
