/*
 * Turns absences, holidays and passed dates into the sentences shown to whoever books.
 * daysOffTexts walks through the times, with isAwayAt deciding which absences touch each one and
 * detailOf adding hours and reason; passedDayText looks at the dates alone. All of it works on its
 * arguments, without reads or shared state.
 */
import { formatDateBR } from '../../data/dates.ts';
import { hhmmToMinutes } from '../../data/time-of-day.ts';
import type { AgendamentoHorario } from '../agendamento-record.ts';
import type { AusenciaColaborador } from '../ausencia-record.ts';
import type { Feriado } from '../feriado-record.ts';

export interface DaysOff {
  ausencias: readonly AusenciaColaborador[];
  feriados: readonly Feriado[];
}

/** Why a member of staff isn't there at these times, a text for each reason. They can be booked all the same. */
export function daysOffTexts(
  colaborador: { id: string | null; nome: string },
  times: readonly AgendamentoHorario[],
  { ausencias, feriados }: DaysOff,
): string[] {
  // Compares by identity: the first object in the list is the appointment itself, and later ones
  // are named by their date.
  const whenOf = (time: AgendamentoHorario) =>
    time === times[0] ? 'neste dia' : `em ${formatDateBR(time.data_agendamento)}`;
  const firstName = colaborador.nome.split(' ')[0] ?? '';
  const texts = times.flatMap((time) => [
    ...feriados
      .filter(({ data }) => dayOf(data) === time.data_agendamento)
      .map(({ descricao }) => `É feriado ${whenOf(time)}: ${descricao}.`),
    ...ausencias
      .filter((ausencia) => ausencia.colaborador_id === colaborador.id && isAwayAt(ausencia, time))
      .map((ausencia) => `${firstName} está ausente ${whenOf(time)}.${detailOf(ausencia)}`),
  ]);
  // Equal sentences are told once; DaysOffNotice also uses each text as its React key.
  return [...new Set(texts)];
}

/** Tells of times on days before today (yyyy-mm-dd): most were typed by mistake. Null without any. */
export function passedDayText(times: readonly AgendamentoHorario[], today: string): string | null {
  // Days in yyyy-mm-dd sort as text. An empty day would sort before today, so it is excluded
  // explicitly.
  const passed = times.map(({ data_agendamento }) => data_agendamento).filter((day) => day !== '' && day < today);
  // First in the order given, not the earliest, so the times should come in date order.
  const [first] = passed;
  if (!first) return null;
  if (passed.length === 1) return `O dia ${formatDateBR(first)} já passou.`;
  return `${passed.length} das datas já passaram, a primeira em ${formatDateBR(first)}.`;
}

function isAwayAt(ausencia: AusenciaColaborador, time: AgendamentoHorario): boolean {
  const { tipo, data, data_inicio, data_termino, horario_inicio, horario_termino } = ausencia;
  const day = time.data_agendamento;
  // Both ends count: holidays from 8 to 17 March cover the 8th and the 17th. A missing end falls
  // back to data.
  if (tipo === 'ferias') return dayOf(data_inicio ?? data) <= day && day <= dayOf(data_termino ?? data);
  // Gives false on another day and true for a "falta", which takes the whole day; only
  // "temporaria" goes on to compare hours.
  if (dayOf(data) !== day || tipo === 'falta') return dayOf(data) === day;
  const start = hhmmToMinutes(time.hora_agendamento_inicio);
  // A time without an end takes its first minute.
  const end = Math.max(start + 1, hhmmToMinutes(time.hora_agendamento_fim));
  // Touching spans don't count: away until 14:15 (855) and booked from 14:15 gives 855 < 855,
  // which is false.
  return start < hhmmToMinutes(horario_termino ?? '') && end > hhmmToMinutes(horario_inicio ?? '');
}

function detailOf({ tipo, motivo, horario_inicio, horario_termino }: AusenciaColaborador): string {
  const hours = tipo === 'temporaria' ? ` Das ${horario_inicio} às ${horario_termino}.` : '';
  // A given motivo wins; without one, only "ferias" still names a reason.
  const reason = motivo || (tipo === 'ferias' && 'férias');
  return hours + (reason ? ` Motivo: ${reason}.` : '');
}

/**
 * Cuts the text instead of parsing a Date, so no time zone can shift the day.
 */
function dayOf(date: string): string {
  return date.slice(0, 'yyyy-mm-dd'.length);
}
