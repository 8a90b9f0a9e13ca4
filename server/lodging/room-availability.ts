import { addDays, earliestDay, saoPauloDay, todayAfterNight, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type Estadia, estadias } from './records/estadias.ts';
import { type Reserva, reservas } from './records/reservas.ts';

type Times = Pick<Reserva, 'data_entrada' | 'data_saida'>;

export interface WantedPeriod {
  quarto_id: string;
  /** yyyy-mm-dd, or a time on that day. For a stay that is open already this is today. */
  entrada: string;
  /** The day on which the room is free again; null for a stay without planned exit. */
  saida: string | null;
  /** The reservation or stay that is being changed. */
  exceptId?: string;
}

/** Why the room can't be had; null when it can. */
export function roomObstacle({ company, now }: Pick<LoggedInCall, 'company' | 'now'>, wanted: WantedPeriod) {
  const { quarto_id, entrada, saida, exceptId } = wanted;
  const first = entrada.slice(0, 10);
  const end = saida?.slice(0, 10) ?? FOREVER;
  if (end <= first) return null;

  const reserved = company
    .list(reservas, { where: { quarto_id, status: 'confirmada' } })
    .find(({ id, data_entrada, data_saida }) => {
      return id !== exceptId && data_entrada.slice(0, 10) < end && first < data_saida.slice(0, 10);
    });
  if (reserved) return `O quarto está reservado ${periodText(reserved)}.`;

  const occupied = openStays(company, quarto_id).find(
    (estadia) => estadia.id !== exceptId && heldFrom(estadia) < end && first < freeAgain(estadia, now),
  );
  if (!occupied) return null;
  const until = freeAgain(occupied, now);
  return until === FOREVER
    ? 'O quarto está ocupado por uma estadia sem saída prevista.'
    : `O quarto está ocupado até ${dayText(until)}.`;
}

export function demandRoom(call: Pick<LoggedInCall, 'company' | 'now'>, wanted: WantedPeriod): void {
  const motivo = roomObstacle(call, wanted);
  if (motivo) throw new Refusal(409, 'QUARTO_INDISPONIVEL', motivo);
}

/** Nobody is checked in over a guest who hasn't left, whatever was planned. */
export function demandEmptyRoom(company: Records, quarto_id: string): void {
  if (openStays(company, quarto_id).length === 0) return;
  throw new Refusal(409, 'QUARTO_OCUPADO', 'O quarto ainda tem uma estadia aberta.');
}

export function demandOrder({ data_entrada, data_saida }: Times): void {
  if (data_entrada.slice(0, 10) < data_saida.slice(0, 10)) return;
  throw new Refusal(400, 'PERIODO_INVALIDO', 'A data de saída deve ser depois da entrada.');
}

export function openStays(company: Records, quarto_id?: string): Estadia[] {
  return company.list(estadias, { where: { quarto_id, status: 'aberta' } });
}

export type StayStart = Pick<Estadia, 'checkin_previsto' | 'criado_em'>;

/** By the plan. A guest may have come earlier. */
export function startDay({ checkin_previsto, criado_em }: StayStart): string {
  return checkin_previsto?.slice(0, 10) ?? saoPauloDay(criado_em);
}

/** Who is let in after midnight has the night that is running. */
function heldFrom(estadia: Estadia): string {
  return earliestDay(startDay(estadia), todayAfterNight(new Date(estadia.criado_em)));
}

/** A guest who stays longer than planned still holds today. */
function freeAgain({ checkout_previsto }: Estadia, now: string): string {
  if (!checkout_previsto) return FOREVER;
  const today = todaySaoPaulo(new Date(now));
  const planned = checkout_previsto.slice(0, 10);
  return planned < today ? addDays(today, 1) : planned;
}

export function periodText({ data_entrada, data_saida }: Times): string {
  return `de ${dayText(data_entrada)} a ${dayText(data_saida)}`;
}

function dayText(time: string): string {
  return time.slice(0, 10).split('-').reverse().join('/');
}

const FOREVER = '9999-12-31';
