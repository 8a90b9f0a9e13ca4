import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { hhmmToMinutes } from '../../data/time-of-day.ts';
import { type Agendamento, appointmentStart, customerNames, type StatusAgendamento } from '../agendamento-record.ts';

/** An appointment as the day's grid draws it. */
export interface AgendaAppointment {
  id: string;
  /** Registered, for the filter. */
  cliente: string;
  /** As the card names who comes. */
  nomes: string;
  servico: string;
  colaborador: string;
  /** Empty when the record names nobody. */
  colaborador_id: string;
  data: Date;
  end: Date;
  /** 0 without an end. */
  durationMinutes: number;
  status: StatusAgendamento;
}

/** When the company takes appointments on a day. */
export interface AgendaBusinessDay {
  /** hh:mm. */
  abertura: string | null;
  /** Before the opening, it lies on the next day. */
  fechamento: string | null;
  fechado: boolean;
  /** From one slot to the next. */
  intervalo_minutos: number | null;
}

export interface AgendaFilters {
  status: string;
  cliente: string;
  servico: string;
  colaborador_id: string;
}

export const NO_FILTERS: AgendaFilters = { status: '', cliente: '', servico: '', colaborador_id: '' };

export function toAgendaAppointment(agendamento: Agendamento): AgendaAppointment {
  const { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim } = agendamento;
  const data = appointmentStart(agendamento);
  const end = appointmentStart({
    data_agendamento,
    hora_agendamento_inicio: hora_agendamento_fim || hora_agendamento_inicio,
  });
  return {
    id: agendamento.id,
    cliente: agendamento.cliente.nome,
    nomes: customerNames(agendamento),
    servico: agendamento.servico.nome,
    colaborador: agendamento.colaborador.nome,
    colaborador_id: agendamento.colaborador.id ?? '',
    data,
    end,
    durationMinutes: Math.max(0, Math.round((end.getTime() - data.getTime()) / 60_000)),
    status: agendamento.status,
  };
}

export function filterAppointments(
  appointments: readonly AgendaAppointment[],
  { status, cliente, servico, colaborador_id }: AgendaFilters,
): AgendaAppointment[] {
  return appointments.filter(
    (appointment) =>
      (!status || appointment.status === status) &&
      (!cliente || appointment.cliente === cliente) &&
      (!servico || appointment.servico === servico) &&
      (!colaborador_id || appointment.colaborador_id === colaborador_id),
  );
}

/** Null for a weekday without hours of its own. `interval` is that of the agenda's settings, for a day without its own. */
export function businessDayOf(
  hours: readonly HorarioFuncionamento[],
  day: string,
  interval: number | null,
): AgendaBusinessDay | null {
  const weekday = WEEKDAYS[new Date(`${day}T12:00`).getDay()];
  const row = hours.find(({ dia_semana }) => dia_semana === weekday);
  if (!row) return null;
  const { abertura, fechamento, fechado, intervalo_minutos } = row;
  return { abertura, fechamento, fechado: Boolean(fechado), intervalo_minutos: intervalo_minutos || interval };
}

const WEEKDAYS = ['domingo', 'segunda', 'terca', 'quarta', 'quinta', 'sexta', 'sabado'];

/** The appointments of a column that cover the time at which a slot begins. */
export function appointmentsAtSlot(appointments: readonly AgendaAppointment[], slot: string): AgendaAppointment[] {
  const minute = hhmmToMinutes(slot);
  return appointments.filter(({ data, durationMinutes }) => {
    const start = minuteOfDay(data);
    return start <= minute && minute < start + durationMinutes;
  });
}

export function minuteOfDay(date: Date): number {
  return date.getHours() * 60 + date.getMinutes();
}
