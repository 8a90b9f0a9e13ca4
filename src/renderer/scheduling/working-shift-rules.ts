import { hhmmToMinutes } from '../data/time-of-day.ts';
import { DIAS_SEMANA_TRABALHO, type HorarioTrabalho } from '../staff/horario-trabalho-record.ts';

/** In minutes since midnight, the end not included. A night ends after the next midnight. */
export interface Stretch {
  start: number;
  end: number;
}

interface WorkingShift extends Stretch {
  /** The lunch break. */
  pause: Stretch | null;
}

export const MIDNIGHT = 24 * 60;

/** When a member of staff works on a day (yyyy-mm-dd), null on a day off. Who has no working day at all keeps to the shop's hours. */
export function workingShift(week: readonly HorarioTrabalho[], day: string): WorkingShift | null {
  if (!week.some(isWorked)) return { start: 0, end: MIDNIGHT, pause: null };
  const weekday = weekdayOf(day)?.key;
  const hours = week.find((one) => one.dia_semana === weekday && isWorked(one));
  if (!hours) return null;
  const { entrada, saida, intervalo_inicio, intervalo_fim } = hours;
  const pause = { start: hhmmToMinutes(intervalo_inicio ?? ''), end: hhmmToMinutes(intervalo_fim ?? '') };
  return {
    ...stretchBetween(entrada ?? '', saida ?? ''),
    pause: intervalo_inicio && pause.end > pause.start ? pause : null,
  };
}

/** From one time of day (hh:mm) to the other. */
export function stretchBetween(from: string, to: string): Stretch {
  const [start, end] = [hhmmToMinutes(from), hhmmToMinutes(to)];
  return { start, end: end > start ? end : end + MIDNIGHT };
}

export function weekdayOf(day: string) {
  return DIAS_SEMANA_TRABALHO[(new Date(`${day}T12:00`).getDay() + 6) % 7];
}

function isWorked({ ativo }: HorarioTrabalho): boolean {
  return ativo !== false;
}
