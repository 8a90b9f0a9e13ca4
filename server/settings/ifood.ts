/*
 * Finds a company's linked iFood store and works out whether it takes orders at a given moment.
 * demandIfoodStore turns a missing link into a refusal; closedBecause looks at the pauses first,
 * then at the weekly shifts through covers.
 */
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { clockTimeInBrazil } from '../frame/sao-paulo-time.ts';
import { integracoesIfood, type LojaIfood, lojasIfood, type TurnoIfood } from './records/integracoes-ifood.ts';

/** From Sunday on, as a `Date` counts them. */
export const WEEKDAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];

export function linkedIfoodStore(company: Records): LojaIfood | undefined {
  // The store's record can outlive the link, so conectado decides whether it is read.
  return company.first(integracoesIfood, {})?.conectado ? company.first(lojasIfood, {}) : undefined;
}

/** Never with 401, which would end the user's own session. */
export function demandIfoodStore(company: Records): LojaIfood {
  const loja = linkedIfoodStore(company);
  if (!loja) throw new Refusal(409, 'IFOOD_NAO_AUTORIZADO', 'A loja ainda não autorizou a integração com o iFood.');
  return loja;
}

/** Why the store takes no orders at this time; null while it is open. */
export function closedBecause({ pausas, turnos }: LojaIfood, now: string): string | null {
  // A text comparison, so the three times need the same ISO format; at its end a pause no longer
  // holds.
  const pausa = pausas.find(({ start, end }) => start <= now && now < end);
  if (pausa) return `Loja em pausa: ${pausa.description}`;
  return turnos.some((turno) => covers(turno, now)) ? null : 'Fora do horário de funcionamento';
}

const MINUTES_A_WEEK = 7 * 24 * 60;

function covers({ dayOfWeek, start, duration }: TurnoIfood, now: string): boolean {
  const [day = '', time = ''] = clockTimeInBrazil(now).split(' ');
  const sinceStart = minuteOfWeek(new Date(day).getUTCDay(), time) - minuteOfWeek(WEEKDAYS.indexOf(dayOfWeek), start);
  // Adding a week keeps shifts that run past Saturday midnight: Saturday 22:00 is minute 9960 and
  // Sunday 01:00 minute 60, so -9900 + 10080 = 180, which a shift of 300 minutes covers.
  return (sinceStart + MINUTES_A_WEEK) % MINUTES_A_WEEK < duration;
}

function minuteOfWeek(weekday: number, time: string): number {
  return (weekday * 24 + Number(time.slice(0, 2))) * 60 + Number(time.slice(3, 5));
}
