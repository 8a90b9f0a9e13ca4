import { addDays, todaySaoPaulo } from '../data/days.ts';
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
export function freeStock({ estoque, estoque_reservado }: StoredStock): number {
  return Math.max(0, Number((finiteNumber(estoque) - finiteNumber(estoque_reservado)).toFixed(6)));
}

/** Numbers may be text in the station's database, and what is reserved may be absent. */
interface StoredStock {
  estoque?: unknown;
  estoque_reservado?: unknown;
}

/** The server and `expiryStatus` word it differently. */
export function isExpired({ status_produto }: Pick<Produto, 'status_produto'>): boolean {
  return status_produto === 'vencido' || status_produto === 'Produto já vencido';
}

/** The state of its expiry date, a day of the calendar with or without a time. It is good until that day ends in Brasília. */
export function expiryStatus(dataValidade: unknown, now: Date = new Date()): string {
  const [lastDay] = /^\d{4}-\d\d-\d\d/.exec(String(dataValidade ?? '')) ?? [];
  if (!lastDay) return 'Sem validade cadastrada';
  const today = todaySaoPaulo(now);
  if (lastDay < today) return 'Produto já vencido';
  return lastDay <= addDays(today, 30) ? 'Produto está próximo de vencer' : 'valido';
}
