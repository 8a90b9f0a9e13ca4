import { formatDateBR } from '../../data/dates.ts';
import { addDays } from '../../data/days.ts';
import { groupById } from '../../data/group-by-id.ts';
import { addMonths } from '../../shell/ui/fields/calendar-days.ts';
import type { ConflitoAgendamento, TipoRecorrencia } from '../agendamento-record.ts';

export type RecurrenceKind = 'nenhuma' | TipoRecorrencia;

export interface Occurrence {
  data_agendamento: string;
  hora_agendamento_inicio: string;
  hora_agendamento_fim: string;
}

export const RECURRENCE_CHOICES: readonly { value: RecurrenceKind; label: string }[] = [
  { value: 'nenhuma', label: 'Não, agendar apenas uma vez' },
  { value: 'semanal', label: 'Sim, ocorrendo toda semana' },
  { value: 'quinzenal', label: 'Sim, ocorrendo a cada 15 dias' },
  { value: 'mensal', label: 'Sim, ocorrendo todo mês' },
];

/** Each date counts from the first day, so that a monthly series that starts on the 31st keeps to the ends of the months. */
export function buildRecurrenceOccurrences(
  kind: RecurrenceKind,
  count: number,
  day: string,
  start: string,
  end: string,
): Occurrence[] {
  const length = kind === 'nenhuma' ? 1 : Math.max(2, count || 2);
  return Array.from({ length }, (_, index) => ({
    data_agendamento: occurrenceDay(kind, day, index),
    hora_agendamento_inicio: start,
    hora_agendamento_fim: end,
  }));
}

function occurrenceDay(kind: RecurrenceKind, day: string, index: number): string {
  if (kind === 'mensal') return addMonths(day, index);
  return addDays(day, { nenhuma: 0, semanal: 7, quinzenal: 15 }[kind] * index);
}

/** From 2 to 36; what is no number counts as 2. */
export function occurrenceCount(typed: string): number {
  return Math.max(2, Math.min(Math.trunc(Number(typed)) || 2, 36));
}

/** The dates that a series couldn't book, by the reason, as far as the server tells them. */
export function unbookedText(conflitos: readonly ConflitoAgendamento[]): string {
  const dated = conflitos.filter(({ data_agendamento }) => data_agendamento);
  return [...groupById(dated, ({ mensagem }) => mensagem)]
    .map(
      ([mensagem, ofReason]) => `${ofReason.map((one) => formatDateBR(one.data_agendamento)).join(', ')}: ${mensagem}`,
    )
    .join(' ');
}
