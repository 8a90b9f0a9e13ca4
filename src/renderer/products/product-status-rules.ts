import { addDays, todaySaoPaulo } from '../data/days.ts';
import { finiteNumber } from '../data/numbers.ts';
import type { Produto, ResumoProdutos, StatusEstoque } from './produto-record.ts';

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

/** A stock that was read as `lido` and was changed to `wanted`, when some has been sold or bought since. */
export function changedStock(current: unknown, lido: number, wanted: number): number {
  const changed = Number((finiteNumber(current) + wanted - lido).toFixed(6));
  return Math.max(Math.min(0, wanted), changed);
}

/** Numbers may be text in the station's database, and what is reserved may be absent. */
interface StoredStock {
  estoque?: unknown;
  estoque_reservado?: unknown;
}

/** What of a list asks for attention. */
export function listFigures(products: readonly ListedProduct[], now: Date = new Date()): ResumoProdutos {
  const today = todaySaoPaulo(now);
  return {
    ativos: products.filter(({ ativo }) => ativo).length,
    vencidos: products.filter(({ data_validade }) => lastDayOf(data_validade, today) < today).length,
    baixo_estoque: products.filter(isRunningOut).length,
  };
}

/** At or below its minimum. */
export function isRunningOut({ estoque, estoque_minimo }: ListedProduct): boolean {
  return finiteNumber(estoque) <= finiteNumber(estoque_minimo);
}

interface ListedProduct {
  ativo?: unknown;
  data_validade?: unknown;
  estoque?: unknown;
  estoque_minimo?: unknown;
}

/** The state of its expiry date, a day of the calendar with or without a time. It is good until that day ends in Brasília. */
export function expiryStatus(dataValidade: unknown, now: Date = new Date()): string {
  const lastDay = lastDayOf(dataValidade, '');
  if (!lastDay) return 'Sem validade cadastrada';
  const today = todaySaoPaulo(now);
  if (lastDay < today) return 'Produto já vencido';
  return lastDay <= addDays(today, 30) ? 'Produto está próximo de vencer' : 'valido';
}

function lastDayOf(dataValidade: unknown, otherwise: string): string {
  return /^\d{4}-\d\d-\d\d/.exec(String(dataValidade ?? ''))?.[0] ?? otherwise;
}
