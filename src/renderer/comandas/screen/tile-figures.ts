import { parseDateValue } from '../../data/dates.ts';
import { toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { Comanda } from '../comanda-record.ts';

/** Since the earliest of these was opened: 01H05M. Null when none tells its opening. */
export function timeSinceOpening(comandas: readonly Pick<Comanda, 'data_abertura'>[], now = Date.now()): string | null {
  const openings = comandas.map(({ data_abertura }) => data_abertura).filter(Boolean);
  if (openings.length === 0) return null;
  const times = openings.flatMap((opening) => parseDateValue(opening)?.getTime() ?? []);
  if (times.length === 0) return '--';
  const minutes = Math.max(0, Math.floor((now - Math.min(...times)) / 60_000));
  return `${twoDigits(Math.floor(minutes / 60))}H${twoDigits(minutes % 60)}M`;
}

/** What the lines come to, in centavos. Older servers name it otherwise, or write it as a text in reais: "R$ 1.234,50". */
export function runningTotal(comanda: Partial<Record<(typeof totalNames)[number], unknown>>): number {
  const total = totalNames.map((name) => comanda[name]).find((value) => value != null);
  if (typeof total !== 'string') return finiteNumber(total);
  const written = total.replace(/[^\d,.-]/g, '');
  if (!/[,.]/.test(written)) return finiteNumber(written);
  return toCentavos(finiteNumber(written.replaceAll('.', '').replace(',', '.')));
}

const totalNames = ['total_andamento_centavos', 'total_centavos', 'total', 'valor_total', 'total_valor'] as const;

export function twoDigits(number: string | number): string {
  return String(number).padStart(2, '0');
}
