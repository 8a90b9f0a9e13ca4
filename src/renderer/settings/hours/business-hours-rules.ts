import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { hhmmToMinutes } from '../../data/time-of-day.ts';
import { DIAS_SEMANA_TRABALHO, normalizeHoraHHMM } from '../../staff/horario-trabalho-record.ts';

export type Weekday = HorarioFuncionamento['dia_semana'];

export type BusinessDay = Partial<Pick<HorarioFuncionamento, 'abertura' | 'fechamento' | 'fechado'>>;

/** A day for which nothing is stored is missing. */
export type BusinessWeek = Partial<Record<Weekday, BusinessDay>>;

/** From Monday on. */
export const BUSINESS_WEEKDAYS = DIAS_SEMANA_TRABALHO;

export const USUAL_OPENING = '08:00';
export const USUAL_CLOSING = '18:00';

const MINUTES_A_DAY = 24 * 60;

export function businessWeekOf(rows: readonly HorarioFuncionamento[]): BusinessWeek {
  const time = (stored: string | null) => normalizeHoraHHMM(stored) || null;
  return Object.fromEntries(
    rows.map(({ dia_semana, abertura, fechamento, fechado }) => [
      dia_semana,
      { abertura: time(abertura), fechamento: time(fechamento), fechado },
    ]),
  );
}

/** As a day shows and is saved. */
export function withUsualHours({ abertura, fechamento, fechado }: BusinessDay = {}) {
  return { abertura: abertura || USUAL_OPENING, fechamento: fechamento || USUAL_CLOSING, fechado: Boolean(fechado) };
}

export function businessWeekRows(week: BusinessWeek, companyId: string): Record<Weekday, HorarioFuncionamento> {
  const rows = BUSINESS_WEEKDAYS.map(({ key }) => [
    key,
    { dia_semana: key, ...withUsualHours(week[key]), ...(companyId && { empresa_id: companyId }) },
  ]);
  return Object.fromEntries(rows);
}

/** A closing time that was emptied, or is midnight, is the end of the day. */
export function settledClosingTime(entered: string): string {
  return entered === '' || entered === '00:00' ? '23:59' : entered;
}

/** Such as 70h, or 9h 45min. */
export function weeklyOpenTotal(week: BusinessWeek): string {
  const spans = Object.values(week)
    .filter(({ abertura, fechamento, fechado }) => abertura && fechamento && !fechado)
    .map(spanOf);
  const total = spans.reduce((sum, { opens, closes }) => sum + closes - opens, 0);
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  return minutes > 0 ? `${hours}h ${minutes}min` : `${hours}h`;
}

/** The hours after midnight belong to the day on which they began. Both ends of a span count as open. */
export function isOpenNow(week: BusinessWeek, now: Date): boolean {
  const minute = now.getHours() * 60 + now.getMinutes();
  return [0, 1].some((daysAgo) => {
    const weekday = BUSINESS_WEEKDAYS[(now.getDay() + 6 - daysAgo) % 7];
    const day = weekday && week[weekday.key];
    if (!day || day.fechado) return false;
    const { opens, closes } = spanOf(day);
    const sinceItsMidnight = minute + daysAgo * MINUTES_A_DAY;
    return opens <= sinceItsMidnight && sinceItsMidnight <= closes;
  });
}

/** In minutes since the midnight with which the day began. */
function spanOf(day: BusinessDay): { opens: number; closes: number } {
  const { abertura, fechamento } = withUsualHours(day);
  const [opens, closes] = [hhmmToMinutes(abertura), hhmmToMinutes(fechamento)];
  return { opens, closes: closes < opens ? closes + MINUTES_A_DAY : closes };
}
