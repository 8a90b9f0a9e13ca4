import { useQuery } from '@tanstack/react-query';
import { useEffect, useMemo } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { horariosFuncionamentoQuery } from '../../data/company/horarios-funcionamento.ts';
import { formatDateBR } from '../../data/dates.ts';
import { addDays, localDay } from '../../data/days.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import type { ListQuery } from '../../shell/page/list-states.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { shownAgendamentosQuery } from '../agendamentos.ts';
import { statusAtNewTime } from '../booking/appointment-time-rules.ts';
import { colaboradoresAgendaQuery } from '../colaboradores-agenda.ts';
import { configuracoesAgendamentoQuery } from '../configuracoes-agendamento.ts';
import { monthRange } from '../month-range.ts';
import {
  type AgendaFilters,
  appointmentsAtSlot,
  businessDayOf,
  filterAppointments,
  minuteOfDay,
  toAgendaAppointment,
} from './agenda-appointment-rules.ts';
import { type AgendaColumn, columnIdOf, MINUTES_A_DAY } from './day-grid-rules.ts';
import { useTimeChanges } from './use-time-changes.ts';

const nobody: never[] = [];

/** What the agenda shows of a day, and how its cards are moved. A month is read at a time. */
export function useAgendaDay(day: string, filters: AgendaFilters) {
  const monthQuery = shownAgendamentosQuery(monthRange(day));
  const month = useQuery(monthQuery);
  const staff = useQuery(colaboradoresAgendaQuery());
  const hours = useQuery(horariosFuncionamentoQuery());
  const config = useQuery(configuracoesAgendamentoQuery());
  const { changeTime, withUnanswered } = useTimeChanges(monthQuery);
  // The day shows without what has failed once, while that is tried again.
  const isAwaited = [staff, hours, config].some(({ isPending, failureCount }) => isPending && failureCount === 0);

  useEffect(() => {
    if (!month.error) return;
    toastApiError(toast.error, month.error, 'Erro', 'Não foi possível carregar os agendamentos.');
  }, [month.error]);

  const agendamentos = useMemo(() => withUnanswered(month.data ?? nobody), [month.data, withUnanswered]);
  const colaboradores = staff.data ?? nobody;
  // The grid lets go of a moved card once this list has changed.
  const appointments = useMemo(() => appointmentsOf(agendamentos, day, filters), [agendamentos, day, filters]);

  function find(id: string): { agendamento: Agendamento; start: number; duration: number } | null {
    const agendamento = agendamentos.find((one) => one.id === id);
    if (!agendamento) return null;
    const { data, durationMinutes } = toAgendaAppointment(agendamento);
    return { agendamento, start: minuteOfDay(data), duration: durationMinutes };
  }

  function move(id: string, slot: string, colaborador_id: string | null): boolean {
    const failure: [string, string] = ['Erro ao mover', 'Não foi possível atualizar o horário'];
    const moved = find(id);
    const end = hhmmToMinutes(slot) + (moved?.duration ?? 0);
    if (!moved || end >= MINUTES_A_DAY) {
      toast.warning(...failure);
      return false;
    }
    const time = { data_agendamento: day, hora_agendamento_inicio: slot, hora_agendamento_fim: minutesToHhmm(end) };
    const change = { ...time, ...statusAtNewTime(moved.agendamento, time) };
    const nome = colaboradores.find((one) => one.id === colaborador_id)?.nome ?? moved.agendamento.colaborador.nome;
    void changeTime(moved.agendamento, {
      changes: { ...change, ...(colaborador_id && { colaborador_id }) },
      shown: { ...change, ...(colaborador_id && { colaborador_id, colaborador: { id: colaborador_id, nome } }) },
      success: ['Horário atualizado', `Agendamento movido para ${formatDateBR(day)} às ${slot}`],
      failure,
    });
    return true;
  }

  function stretch(id: string, duration: number): boolean {
    const stretched = find(id);
    if (!stretched) return false;
    const { agendamento, start } = stretched;
    const { data_agendamento, hora_agendamento_inicio } = agendamento;
    const end = minutesToHhmm(start + duration);
    const time = { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim: end };
    void changeTime(agendamento, {
      changes: time,
      shown: time,
      success: ['Horário atualizado', `Agendamento estendido até ${end}`],
      failure: ['Erro ao redimensionar', 'Não foi possível atualizar a hora final'],
    });
    return true;
  }

  /** The appointments of a column that cover a slot, whatever the filters hide. */
  function at(slot: string, column: AgendaColumn): Agendamento[] {
    const ofDay = agendamentos.filter(({ data_agendamento }) => data_agendamento === day).map(toAgendaAppointment);
    const covering = new Set(
      appointmentsAtSlot(
        ofDay.filter((appointment) => columnIdOf(appointment) === column.id),
        slot,
      ).map(({ id }) => id),
    );
    return agendamentos.filter(({ id }) => covering.has(id));
  }

  return {
    month,
    agendamentos,
    colaboradores,
    appointments,
    /** The members who have a column even without an appointment. */
    columns: colaboradores.filter(
      ({ id, disponivel }) => disponivel && (!filters.colaborador_id || id === filters.colaborador_id),
    ),
    businessDay: hours.data ? businessDayOf(hours.data, day, config.data?.intervalo_minutos ?? null) : null,
    isPending: month.isPending || isAwaited,
    /** What the grid needs beside the appointments; without it, it shows its usual hours and who has appointments. */
    settings: [
      { query: staff, failure: 'Não foi possível carregar os colaboradores.' },
      { query: config, failure: 'Não foi possível carregar o intervalo entre agendamentos.' },
      { query: hours, failure: 'Não foi possível carregar o horário de funcionamento.' },
    ] satisfies { query: ListQuery; failure: string }[],
    counts: countsOf(agendamentos, day, filters),
    move,
    stretch,
    at,
  };
}

function appointmentsOf(agendamentos: readonly Agendamento[], day: string, filters: AgendaFilters) {
  const ofDay = agendamentos.filter(({ data_agendamento }) => data_agendamento === day);
  return filterAppointments(ofDay.map(toAgendaAppointment), filters);
}

/** Only the first follows the filters. All three know just the month on the screen. */
function countsOf(agendamentos: readonly Agendamento[], day: string, filters: AgendaFilters) {
  const sunday = addDays(day, -new Date(`${day}T12:00`).getDay());
  const isInWeek = ({ data_agendamento }: Agendamento) =>
    sunday <= data_agendamento && data_agendamento <= addDays(sunday, 6);
  return {
    today: appointmentsOf(agendamentos, localDay(new Date()), filters).length,
    week: agendamentos.filter(isInWeek).length,
    month: agendamentos.length,
  };
}
