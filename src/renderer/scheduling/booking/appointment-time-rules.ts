import { saoPauloDay } from '../../data/days.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import { type Agendamento, type AgendamentoHorario, appointmentStart } from '../agendamento-record.ts';

const MINUTES_A_DAY = 24 * 60;
const USUAL_MINUTES = 30;

/** The next full or half hour. */
export function nextHalfHourTime(now: Date = new Date()): string {
  const minute = now.getHours() * 60 + now.getMinutes();
  return minutesToHhmm(((Math.floor(minute / 30) + 1) * 30) % MINUTES_A_DAY);
}

/** After midnight the clock begins anew. */
export function addMinutesToTime(time: string, minutes: number): string {
  const total = (hhmmToMinutes(time) + minutes) % MINUTES_A_DAY;
  return minutesToHhmm((total + MINUTES_A_DAY) % MINUTES_A_DAY);
}

/** By the service's length, and before midnight. */
export function usualEnd(
  start: string,
  { tempo_estimado_minutos }: Pick<Agendamento['servico'], 'tempo_estimado_minutos'>,
): string {
  const end = hhmmToMinutes(start) + (tempo_estimado_minutos || USUAL_MINUTES);
  return minutesToHhmm(Math.min(end, MINUTES_A_DAY - 1));
}

/**
 * An emptied end follows by the service's usual length, one at the start itself by the appointment's: without any length others
 * could book its time.
 */
export function endAtNewTime(
  { hora_agendamento_inicio: start, hora_agendamento_fim: end }: AgendamentoHorario,
  {
    hora_agendamento_inicio,
    hora_agendamento_fim,
    servico,
  }: Pick<Agendamento, 'hora_agendamento_inicio' | 'hora_agendamento_fim' | 'servico'>,
): string {
  if (end !== start) return end || usualEnd(start, servico);
  const minutes = hhmmToMinutes(hora_agendamento_fim ?? '') - hhmmToMinutes(hora_agendamento_inicio);
  return usualEnd(start, minutes > 0 ? { tempo_estimado_minutos: minutes } : servico);
}

export function isEndAfterStart(start: string, end: string): boolean {
  return hhmmToMinutes(end) > hhmmToMinutes(start);
}

/** Such as "sex., 10/05/2024". */
export function formatDateWeekdayBr(day: string): string {
  return day && weekdayFormat.format(new Date(`${day}T12:00`));
}

const weekdayFormat = new Intl.DateTimeFormat('pt-BR', {
  weekday: 'short',
  day: '2-digit',
  month: '2-digit',
  year: 'numeric',
});

/** Neither cancelled nor missed. */
export function isBooked({ status }: Pick<Agendamento, 'status'>): boolean {
  return status !== 'cancelado' && status !== 'nao_compareceu';
}

/** A cancelled or missed appointment that is moved to a time ahead is booked there. */
export function statusAtNewTime(
  agendamento: Pick<Agendamento, 'status'>,
  time: AgendamentoHorario,
  now: Date = new Date(),
): { status?: 'confirmado' } {
  return !isBooked(agendamento) && appointmentStart(time) > now ? { status: 'confirmado' } : {};
}

/** Whose comanda was paid on an earlier day is still to come. Who paid on the same day may have been served early. */
export function keepsOthersOut({
  status,
  data_agendamento,
  atualizado_em,
}: Pick<Agendamento, 'status' | 'data_agendamento' | 'atualizado_em'>): boolean {
  if (status === 'concluido') return saoPauloDay(atualizado_em) < data_agendamento;
  return status === 'pendente' || status === 'confirmado';
}

/** Spans that just touch don't overlap. */
export function conflictsWith(appointments: readonly Agendamento[], start: string, end: string): boolean {
  return appointments.filter(keepsOthersOut).some(({ hora_agendamento_inicio, hora_agendamento_fim }) => {
    const from = hhmmToMinutes(hora_agendamento_inicio);
    const to = hora_agendamento_fim ? hhmmToMinutes(hora_agendamento_fim) : from;
    return hhmmToMinutes(start) < to && hhmmToMinutes(end) > from;
  });
}
