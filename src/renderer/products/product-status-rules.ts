import { finiteNumber } from '../data/numbers.ts';
import type { Produto, StatusEstoque } from './produto-record.ts';

/** The state of a product's stock, as every product carries it. */
export function stockStatus(estoque: unknown, estoqueMinimo: unknown): StatusEstoque {
  const stock = finiteNumber(estoque);
  if (stock <= 0) return 'Acabou o estoque';
  return stock <= finiteNumber(estoqueMinimo) ? 'Estoque baixo' : 'Estoque adequado';
}

/** The server's word, where it gave one. */
export function productStockStatus({ status_estoque, estoque, estoque_minimo }: Produto): StatusEstoque {
  return status_estoque || stockStatus(estoque, estoque_minimo);
}

/** What isn't reserved. Weighed quantities are fractions, whose differences leave a trace in the last digits. */
export function freeStock({ estoque, estoque_reservado }: Pick<Produto, 'estoque' | 'estoque_reservado'>): number {
  return Math.max(0, Number((estoque - estoque_reservado).toFixed(6)));
}

/** The server and `expiryStatus` word it differently. */
export function isExpired({ status_produto }: Pick<Produto, 'status_produto'>): boolean {
  return status_produto === 'vencido' || status_produto === 'Produto já vencido';
}

/** The state of its expiry date. */
export function expiryStatus(dataValidade: unknown, now: Date = new Date()): string {
  const left = Date.parse(String(dataValidade || '')) - now.getTime();
  if (Number.isNaN(left)) return 'Sem validade cadastrada';
  if (left < 0) return 'Produto já vencido';
  return left <= THIRTY_DAYS ? 'Produto está próximo de vencer' : 'valido';
}

const THIRTY_DAYS = 30 * 24 * 60 * 60 * 1000;
