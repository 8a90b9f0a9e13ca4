import { hhmmToMinutes } from '../../data/time-of-day.ts';
import { type Agendamento, type AgendamentoHorario, appointmentStart } from '../agendamento-record.ts';
import type { AusenciaColaborador } from '../ausencia-record.ts';
import type { Feriado } from '../feriado-record.ts';

export interface DaysOff {
  ausencias: readonly AusenciaColaborador[];
  feriados: readonly Feriado[];
}

/** Why a member of staff isn't there at these times, a text for each reason. They can be booked all the same. */
export function daysOffTexts(
  colaborador: { id: string; nome: string },
  times: readonly AgendamentoHorario[],
  { ausencias, feriados }: DaysOff,
): string[] {
  const whenOf = (time: AgendamentoHorario) =>
    time === times[0] ? 'neste dia' : `em ${time.data_agendamento.split('-').reverse().join('/')}`;
  const firstName = colaborador.nome.split(' ')[0];
  const texts = times.flatMap((time) => [
    ...feriados
      .filter(({ data }) => dayOf(data) === time.data_agendamento)
      .map(({ descricao }) => `É feriado ${whenOf(time)}: ${descricao}.`),
    ...ausencias
      .filter((ausencia) => ausencia.colaborador_id === colaborador.id && isAwayAt(ausencia, time))
      .map((ausencia) => `${firstName} está ausente ${whenOf(time)}.${detailOf(ausencia)}`),
  ]);
  return [...new Set(texts)];
}

/** The appointments at a time that is to be without service, in their order. */
export function bookedDuring(absence: AbsentTime, agendamentos: readonly Agendamento[]): Agendamento[] {
  return agendamentos
    .filter((one) => (one.status === 'pendente' || one.status === 'confirmado') && isAwayAt(absence, one))
    .toSorted((one, other) => appointmentStart(one).getTime() - appointmentStart(other).getTime());
}

export type AbsentTime = Omit<AusenciaColaborador, 'id' | 'colaborador_id' | 'colaborador_nome' | 'motivo'>;

function isAwayAt(ausencia: AbsentTime, time: AgendamentoHorario | Agendamento): boolean {
  const { tipo, data, data_inicio, data_termino, horario_inicio, horario_termino } = ausencia;
  const day = time.data_agendamento;
  if (tipo === 'ferias') return dayOf(data_inicio ?? data) <= day && day <= dayOf(data_termino ?? data);
  if (dayOf(data) !== day || tipo === 'falta') return dayOf(data) === day;
  const start = hhmmToMinutes(time.hora_agendamento_inicio);
  const end = Math.max(start + 1, hhmmToMinutes(time.hora_agendamento_fim ?? ''));
  return start < hhmmToMinutes(horario_termino ?? '') && end > hhmmToMinutes(horario_inicio ?? '');
}

function detailOf({ tipo, motivo, horario_inicio, horario_termino }: AusenciaColaborador): string {
  const hours = tipo === 'temporaria' ? ` Das ${horario_inicio} às ${horario_termino}.` : '';
  const reason = motivo || (tipo === 'ferias' && 'férias');
  return hours + (reason ? ` Motivo: ${reason}.` : '');
}

function dayOf(date: string): string {
  return date.slice(0, 'yyyy-mm-dd'.length);
}
