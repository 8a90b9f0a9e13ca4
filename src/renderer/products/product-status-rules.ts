import { finiteNumber } from '../data/numbers.ts';
import type { StatusEstoque } from './produto-record.ts';

/** The state of a product's stock, as every product carries it. */
export function stockStatus(estoque: unknown, estoqueMinimo: unknown): StatusEstoque {
  const stock = finiteNumber(estoque);
  if (stock <= 0) return 'Acabou o estoque';
  return stock <= finiteNumber(estoqueMinimo) ? 'Estoque baixo' : 'Estoque adequado';
}

/** The state of its expiry date. */
export function expiryStatus(dataValidade: unknown, now: Date = new Date()): string {
  const left = Date.parse(String(dataValidade || '')) - now.getTime();
  if (Number.isNaN(left)) return 'Sem validade cadastrada';
  if (left < 0) return 'Produto já vencido';
  return left <= THIRTY_DAYS ? 'Produto está próximo de vencer' : 'valido';
}

const THIRTY_DAYS = 30 * 24 * 60 * 60 * 1000;
