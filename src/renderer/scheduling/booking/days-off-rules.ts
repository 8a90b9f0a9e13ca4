import { formatDateBR } from '../../data/dates.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import type { HorarioTrabalho } from '../../staff/horario-trabalho-record.ts';
import { weekdayOf, workingShift } from '../../staff/working-shift-rules.ts';
import { type Agendamento, type AgendamentoHorario, appointmentStart } from '../agendamento-record.ts';
import type { AusenciaColaborador } from '../ausencia-record.ts';
import type { Feriado } from '../feriado-record.ts';
import { keepsOthersOut } from './appointment-time-rules.ts';

export interface DaysOff {
  ausencias: readonly AusenciaColaborador[];
  feriados: readonly Feriado[];
  /** The member's working week. */
  horarios: readonly HorarioTrabalho[];
}

/** Why a member of staff isn't there at these times, a text for each reason. They can be booked all the same. */
export function daysOffTexts(
  colaborador: { id: string | null; nome: string },
  times: readonly AgendamentoHorario[],
  { ausencias, feriados, horarios }: DaysOff,
): string[] {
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
    ...offDutyTexts(firstName, time, horarios),
  ]);
  return [...new Set(texts)];
}

/** Tells of times on days before today (yyyy-mm-dd): most were typed by mistake. Null without any. */
export function passedDayText(times: readonly AgendamentoHorario[], today: string): string | null {
  const passed = times.map(({ data_agendamento }) => data_agendamento).filter((day) => day !== '' && day < today);
  const [first] = passed;
  if (!first) return null;
  if (passed.length === 1) return `O dia ${formatDateBR(first)} já passou.`;
  return `${passed.length} das datas já passaram, a primeira em ${formatDateBR(first)}.`;
}

/** The appointments at a time that is to be without service, in their order. */
export function bookedDuring(absence: AbsentTime, agendamentos: readonly Agendamento[]): Agendamento[] {
  return agendamentos
    .filter((one) => keepsOthersOut(one) && isAwayAt(absence, one))
    .toSorted((one, other) => appointmentStart(one).getTime() - appointmentStart(other).getTime());
}

export type AbsentTime = Omit<AusenciaColaborador, 'id' | 'colaborador_id' | 'colaborador_nome' | 'motivo'>;

function isAwayAt(ausencia: AbsentTime, time: AgendamentoHorario | Agendamento): boolean {
  const { tipo, data, data_inicio, data_termino, horario_inicio, horario_termino } = ausencia;
  const day = time.data_agendamento;
  if (tipo === 'ferias') return dayOf(data_inicio ?? data) <= day && day <= dayOf(data_termino ?? data);
  if (dayOf(data) !== day || tipo === 'falta') return dayOf(data) === day;
  const { start, end } = minutesOf(time);
  return start < hhmmToMinutes(horario_termino ?? '') && end > hhmmToMinutes(horario_inicio ?? '');
}

/** By the weekday, so that a weekly series tells it once. */
function offDutyTexts(name: string, time: AgendamentoHorario, horarios: readonly HorarioTrabalho[]): string[] {
  const shift = workingShift(horarios, time.data_agendamento);
  const weekday = everyWeekday(time.data_agendamento);
  if (!shift) return [`${name} está de folga ${weekday}.`];
  const { start, end } = minutesOf(time);
  const { pause } = shift;
  return [
    start < shift.start || end > shift.end ? `${name} trabalha ${weekday} ${spanText(shift)}.` : '',
    pause && start < pause.end && end > pause.start ? `${name} tem intervalo ${weekday} ${spanText(pause)}.` : '',
  ].filter(Boolean);
}

function everyWeekday(day: string): string {
  const name = weekdayOf(day)?.label.toLowerCase() ?? '';
  return name.endsWith('-feira') ? `às ${name.replace('-', 's-')}s` : `aos ${name}s`;
}

function spanText({ start, end }: { start: number; end: number }): string {
  return `das ${minutesToHhmm(start)} às ${minutesToHhmm(end)}`;
}

/** A time without an end takes its first minute. */
function minutesOf({ hora_agendamento_inicio, hora_agendamento_fim }: AgendamentoHorario | Agendamento) {
  const start = hhmmToMinutes(hora_agendamento_inicio);
  return { start, end: Math.max(start + 1, hhmmToMinutes(hora_agendamento_fim ?? '')) };
}

function detailOf({ tipo, motivo, horario_inicio, horario_termino }: AusenciaColaborador): string {
  const hours = tipo === 'temporaria' ? ` Das ${horario_inicio} às ${horario_termino}.` : '';
  const reason = motivo || (tipo === 'ferias' && 'férias');
  return hours + (reason ? ` Motivo: ${reason}.` : '');
}

function dayOf(date: string): string {
  return date.slice(0, 'yyyy-mm-dd'.length);
}
