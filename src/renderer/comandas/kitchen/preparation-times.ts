import { formatDateTimeBR } from '../../data/dates.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { instantOf } from '../../data/time-order.ts';
import type { PreparationItem } from '../preparo-record.ts';

/** Nobody has started it, and it should be ready by now. */
export function isPreparationItemUrgent(item: PreparationItem, now: number): boolean {
  if (item.status_preparo !== 'pendente') return false;
  const minutes = Math.floor(secondsSince(item.solicitado_em, now) / 60);
  return minutes >= preparationPrepTimeMinutes(item.tempo_preparo_minutos);
}

export function preparationPrepTimeMinutes(ofProduct: number | null | undefined): number {
  const minutes = finiteNumber(ofProduct);
  return minutes > 0 ? minutes : 10;
}

/** 45s, 14min, 2h, 2h5min */
export function formatElapsedShort(since: string, now: number): string {
  const seconds = secondsSince(since, now);
  if (seconds < 60) return `${seconds}s`;
  const minutes = Math.floor(seconds / 60);
  if (minutes < 60) return `${minutes}min`;
  return `${Math.floor(minutes / 60)}h${minutes % 60 ? `${minutes % 60}min` : ''}`;
}

export function formatKitchenDateTime(time: string | null | undefined): string {
  return time ? formatDateTimeBR(time) : 'Sem data';
}

/** The device's clock may be behind the server's. */
function secondsSince(time: string, now: number): number {
  return Math.max(0, Math.floor((now - instantOf(time)) / 1000));
}
