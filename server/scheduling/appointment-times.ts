/*
 * Decides whether an appointment may take a time, and holds the arithmetic on times that this
 * needs. demandTime checks the form of the input first, then the order of start and end, and last
 * the member's other appointments on that day. Times become spans of minutes, so that comparing
 * two appointments is comparing numbers.
 */
import { hhmmToMinutes } from '../../src/renderer/data/time-of-day.ts';
import { isBooked, keepsOthersOut } from '../../src/renderer/scheduling/booking/appointment-time-rules.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type Agendamento, agendamentos } from './records/agendamentos.ts';

export type AppointmentTime = Pick<
  Agendamento,
  'colaborador_id' | 'data_agendamento' | 'hora_agendamento_inicio' | 'hora_agendamento_fim'
>;

/** In minutes since midnight, the end not included. */
export interface Span {
  start: number;
  end: number;
}

/** Refuses an appointment that ends before it starts, or at a time at which its member of staff has another one. */
export function demandTime(company: Records, wanted: AppointmentTime & Partial<Pick<Agendamento, 'id'>>): void {
  const { data_agendamento, hora_agendamento_inicio } = wanted;
  // The pattern checks the shape alone: two digits, a colon, two digits.
  if (!isCalendarDay(data_agendamento) || !/^\d\d:\d\d$/.test(hora_agendamento_inicio ?? '')) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a data e o horário do agendamento.');
  }
  const span = spanOf(wanted);
  if (span.end < span.start) {
    throw new Refusal(400, 'HORARIO_INVALIDO', 'A hora de término deve ser maior que a hora de início.');
  }
  // For a paid appointment, the time its sale was made stands in for its last change, so a later
  // move doesn't alter how the rule judges it.
  const taken = appointmentsOf(company, wanted.colaborador_id, data_agendamento).filter((one) =>
    keepsOthersOut({ ...one, atualizado_em: paymentTime(company, one) ?? one.atualizado_em }),
  );
  // An appointment being moved must not collide with its own stored time. A new one has no id and
  // is compared with all.
  if (taken.some((other) => other.id !== wanted.id && overlap(span, spanOf(other)))) {
    throw new Refusal(409, 'HORARIO_OCUPADO', 'Este horário já está ocupado para o profissional.');
  }
}

/** 2026-02-30 is none. */
export function isCalendarDay(text: string | null | undefined): text is string {
  // An engine may roll an impossible day over into the next month, so the date is written back and
  // compared: 2026-02-30 would return as 2026-03-02. The NaN check comes first because toISOString
  // throws on an invalid date.
  const date = new Date(`${text}T00:00Z`);
  return !Number.isNaN(date.getTime()) && date.toISOString().slice(0, 'yyyy-mm-dd'.length) === text;
}

/** A member's on a day, but for cancelled and missed ones. */
export function appointmentsOf(
  company: Records,
  colaborador_id: string | null,
  data_agendamento: string,
): Agendamento[] {
  if (!colaborador_id) return [];
  return company.list(agendamentos, { where: { colaborador_id, data_agendamento, avulso: false } }).filter(isBooked);
}

/** A paid appointment may be moved afterwards. */
function paymentTime(company: Records, { venda_id }: Agendamento): string | undefined {
  return venda_id ? company.find(vendas, venda_id)?.criado_em : undefined;
}

export function spanOf({
  hora_agendamento_inicio,
  hora_agendamento_fim,
}: Pick<Agendamento, 'hora_agendamento_inicio' | 'hora_agendamento_fim'>): Span {
  const start = hhmmToMinutes(hora_agendamento_inicio);
  return { start, end: hora_agendamento_fim ? hhmmToMinutes(hora_agendamento_fim) : start };
}

/**
 * Spans that merely touch don't overlap: one that ends at 600 and one that starts at 600 can
 * follow each other.
 */
export function overlap(one: Span, other: Span): boolean {
  return one.start < other.end && one.end > other.start;
}
