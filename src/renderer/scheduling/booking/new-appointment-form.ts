import type { Cliente } from '../../customers/cliente-record.ts';
import { addDays, localDay } from '../../data/days.ts';
import type { Servico } from '../../products/servico-record.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { Agendamento, NovoAgendamento } from '../agendamento-record.ts';
import { addMinutesToTime, conflictsWith, isEndAfterStart, nextHalfHourTime } from './appointment-time-rules.ts';
import {
  buildRecurrenceOccurrences,
  type Occurrence,
  occurrenceCount,
  type RecurrenceKind,
} from './recurrence-rules.ts';

export interface NewAppointmentForm {
  cliente: Cliente | null;
  servico: Servico | null;
  colaborador: { id: string; nome: string };
  data: string;
  inicio: string;
  fim: string;
  /** Typed by hand: it no longer follows the start. */
  isEndFixed: boolean;
  observacoes: string;
  recorrencia: RecurrenceKind;
  /** As typed. */
  quantidade: string;
  /** The first one is the appointment itself. */
  ocorrencias: Occurrence[];
}

export type NewAppointmentBody = Omit<NovoAgendamento, 'criar_notificacoes'>;

export function newAppointmentForm(proposed: {
  data?: string;
  hora?: string;
  colaborador?: { id: string; nome: string };
}): NewAppointmentForm {
  const now = new Date();
  const inicio = proposed.hora || nextHalfHourTime(now);
  const today = localDay(now);
  const data = proposed.data || today;
  // In the day's last half hour the next one is tomorrow's first.
  const isTomorrow = !proposed.hora && data === today && inicio === '00:00';
  const empty: NewAppointmentForm = {
    cliente: null,
    servico: null,
    colaborador: proposed.colaborador ?? { id: '', nome: '' },
    data: isTomorrow ? addDays(today, 1) : data,
    inicio: '',
    fim: '',
    isEndFixed: false,
    observacoes: '',
    recorrencia: 'nenhuma',
    quantidade: '2',
    ocorrencias: [],
  };
  return withChanges(empty, { inicio });
}

/** What follows a field changes with it: the end follows the start and the service, the series the appointment. */
export function withChanges(before: NewAppointmentForm, changes: Partial<NewAppointmentForm>): NewAppointmentForm {
  const form = { ...before, ...changes };
  const followsStart = !form.isEndFixed && form.inicio !== '' && ('inicio' in changes || 'servico' in changes);
  if (followsStart) form.fim = addMinutesToTime(form.inicio, Math.max(1, form.servico?.tempo_estimado_minutos || 30));
  if (form.data && form.inicio && form.fim && !('ocorrencias' in changes)) form.ocorrencias = occurrencesOf(form);
  return form;
}

/** A later date keeps the times that it had: they may have been typed. */
function occurrencesOf({ recorrencia, quantidade, data, inicio, fim, ocorrencias }: NewAppointmentForm): Occurrence[] {
  const built = buildRecurrenceOccurrences(recorrencia, occurrenceCount(quantidade), data, inicio, fim);
  return built.map((occurrence, index) => {
    const earlier = index > 0 ? ocorrencias[index] : undefined;
    return earlier ? { ...earlier, data_agendamento: occurrence.data_agendamento } : occurrence;
  });
}

export function checkNewAppointment(form: NewAppointmentForm): CheckedForm<NewAppointmentForm, NewAppointmentBody> {
  const { recorrencia, ocorrencias } = form;
  return {
    body: {
      cliente_id: form.cliente?.id ?? '',
      servico_id: form.servico?.id ?? '',
      colaborador_id: form.colaborador.id,
      data_agendamento: form.data,
      hora_agendamento_inicio: form.inicio,
      hora_agendamento_fim: form.fim,
      observacoes: form.observacoes || null,
      status: 'confirmado',
      recorrencia:
        recorrencia === 'nenhuma' ? null : { tipo: recorrencia, quantidade: ocorrencias.length, ocorrencias },
    },
    errors: {},
  };
}

export interface BookingProblem {
  title: string;
  description: string;
  /** Nothing is wrong: something is still to be filled in. */
  isIncomplete?: boolean;
}

/** Why an appointment can't be booked. `taken` are the member's appointments on its day. */
export function bookingProblem(body: NewAppointmentBody, taken: readonly Agendamento[]): BookingProblem | null {
  const { cliente_id, servico_id, colaborador_id, data_agendamento } = body;
  const { hora_agendamento_inicio: start, hora_agendamento_fim: end } = body;
  const hasTime = start !== '' && end !== '';
  if (hasTime && !isEndAfterStart(start, end)) {
    return { title: 'Horário inválido', description: 'A hora de término deve ser maior que a hora de início.' };
  }
  if (hasTime && conflictsWith(taken, start, end)) {
    return {
      title: 'Horário indisponível',
      description: 'Esse horário não comporta a duração do serviço para o colaborador selecionado.',
    };
  }
  if (!cliente_id || !servico_id || !colaborador_id || !data_agendamento || !hasTime) {
    return {
      title: 'Campos obrigatórios',
      description: 'Preencha cliente, serviço, colaborador, data e horário.',
      isIncomplete: true,
    };
  }
  return null;
}

/** The same customer at the same time of a member's day. */
export function isSameBooking({ cliente, ...other }: Agendamento, body: NewAppointmentBody): boolean {
  return (
    cliente.id === body.cliente_id &&
    other.hora_agendamento_inicio === body.hora_agendamento_inicio &&
    other.hora_agendamento_fim === body.hora_agendamento_fim
  );
}
