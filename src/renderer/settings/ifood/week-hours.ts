import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import { IFOOD_WEEKDAYS, type IfoodWeekday, type TurnoIfood } from './loja-ifood-record.ts';

export type IfoodWeekHours = Record<IfoodWeekday, IfoodDayHours>;

/** A day that is switched off keeps its periods, for when it is switched on again. */
export interface IfoodDayHours {
  ativo: boolean;
  periodos: IfoodPeriod[];
}

/** As HH:MM. One that goes on past midnight ends before it starts, as typed, or at 26:00, as read. */
export interface IfoodPeriod {
  start: string;
  end: string;
}

const MINUTES_A_DAY = 24 * 60;

export const USUAL_PERIOD: IfoodPeriod = { start: '08:00', end: '22:00' };

export function fromIfoodShifts(shifts: readonly Partial<TurnoIfood>[]): IfoodWeekHours {
  const days = IFOOD_WEEKDAYS.map(({ key }) => {
    const periodos = shifts.filter(({ dayOfWeek }) => dayOfWeek === key).map(periodOf);
    return [key, periodos.length > 0 ? { ativo: true, periodos } : { ativo: false, periodos: [USUAL_PERIOD] }];
  });
  return Object.fromEntries(days);
}

function periodOf(shift: Partial<TurnoIfood>): IfoodPeriod {
  const start = (shift.start || USUAL_PERIOD.start).slice(0, 5);
  return { start, end: minutesToHhmm(hhmmToMinutes(start) + (Number(shift.duration) || 0)) };
}

/** Leaves out the periods that iFood can't take: see `hoursProblem`. */
export function toIfoodShifts(week: IfoodWeekHours): TurnoIfood[] {
  return IFOOD_WEEKDAYS.filter(({ key }) => week[key].ativo).flatMap(({ key }) =>
    week[key].periodos
      .filter(canBeSent)
      .map((period) => ({ dayOfWeek: key, start: `${period.start}:00`, duration: durationOf(period) })),
  );
}

/** Why the week must not be saved: the store would be closed in a period that the editor shows as open. */
export function hoursProblem(week: IfoodWeekHours): string | null {
  const days = IFOOD_WEEKDAYS.filter(({ key }) => week[key].ativo && !week[key].periodos.every(canBeSent));
  if (days.length === 0) return null;
  const names = new Intl.ListFormat('pt-BR').format(days.map(({ label }) => label));
  return `Corrija os horários de ${names}: cada período precisa de um início e de um fim diferentes.`;
}

/** As a time field can show it: 26:00 is 02:00. */
export function onTheClock({ start, end }: IfoodPeriod): IfoodPeriod {
  return { start, end: end && minutesToHhmm(hhmmToMinutes(end) % MINUTES_A_DAY) };
}

const canBeSent = (period: IfoodPeriod) => period.start !== '' && period.end !== '' && durationOf(period) > 0;

function durationOf({ start, end }: IfoodPeriod): number {
  const minutes = hhmmToMinutes(end) - hhmmToMinutes(start);
  return minutes < 0 ? minutes + MINUTES_A_DAY : minutes;
}
