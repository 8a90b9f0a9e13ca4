import { hhmmToMinutes } from '../../src/renderer/data/time-of-day.ts';
import { DIAS_SEMANA_TRABALHO, type HorarioTrabalho } from '../../src/renderer/staff/horario-trabalho-record.ts';

/** In minutes since midnight, the end not included. */
interface Stretch {
  start: number;
  end: number;
}

interface WorkingShift extends Stretch {
  /** The lunch break. */
  pause: Stretch | null;
}

const MIDNIGHT = 24 * 60;

/** When a member of staff works on a day (yyyy-mm-dd), null on a day off. Who has no working day at all keeps to the shop's hours. */
export function workingShift(week: readonly HorarioTrabalho[], day: string): WorkingShift | null {
  if (!week.some(isWorked)) return { start: 0, end: MIDNIGHT, pause: null };
  const weekday = weekdayOf(day)?.key;
  const hours = week.find((one) => one.dia_semana === weekday && isWorked(one));
  if (!hours) return null;
  const { entrada, saida, intervalo_inicio, intervalo_fim } = hours;
  const [start, exit] = [hhmmToMinutes(entrada ?? ''), hhmmToMinutes(saida ?? '')];
  const pause = { start: hhmmToMinutes(intervalo_inicio ?? ''), end: hhmmToMinutes(intervalo_fim ?? '') };
  return {
    start,
    end: exit > start ? exit : MIDNIGHT,
    pause: intervalo_inicio && pause.end > pause.start ? pause : null,
  };
}

export function weekdayOf(day: string) {
  return DIAS_SEMANA_TRABALHO[(new Date(`${day}T12:00`).getDay() + 6) % 7];
}

function isWorked({ ativo }: HorarioTrabalho): boolean {
  return ativo !== false;
}
