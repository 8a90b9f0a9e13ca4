import type { CheckedForm } from '../../../shell/form/use-form.ts';
import {
  DIAS_SEMANA_TRABALHO,
  type DiaSemanaTrabalho,
  emptyHorarioTrabalho,
  type HorarioTrabalho,
  normalizeHoraHHMM,
} from '../../horario-trabalho-record.ts';

/** Times are empty texts where there is none. */
export type WorkingWeek = Record<DiaSemanaTrabalho, HorarioTrabalho>;

/** All seven days; one for which nothing is stored is off. */
export function workingWeekOf(rows: readonly HorarioTrabalho[]): WorkingWeek {
  const days = DIAS_SEMANA_TRABALHO.map(({ key }) => {
    const row = rows.find(({ dia_semana }) => dia_semana === key);
    if (!row) return emptyHorarioTrabalho(key);
    return { dia_semana: key, ativo: row.ativo !== false, ...timesOf((time) => normalizeHoraHHMM(row[time])) };
  });
  return Object.fromEntries(days.map((day) => [day.dia_semana, day])) as WorkingWeek;
}

/** A day off has no times, and a working day begins with the usual ones. */
export function withWork(day: HorarioTrabalho, ativo: boolean): HorarioTrabalho {
  if (!ativo) return emptyHorarioTrabalho(day.dia_semana);
  return { ...day, ativo, entrada: day.entrada || '08:00', saida: day.saida || '18:00' };
}

export function checkWorkingWeek(week: WorkingWeek): CheckedForm<WorkingWeek, HorarioTrabalho[]> {
  const body = DIAS_SEMANA_TRABALHO.map(({ key }) => {
    const day = week[key];
    return { dia_semana: key, ativo: day.ativo, ...timesOf((time) => (day.ativo && day[time]) || null) };
  });
  return { body, errors: {} };
}

function timesOf<Time>(read: (time: 'entrada' | 'saida' | 'intervalo_inicio' | 'intervalo_fim') => Time) {
  return {
    entrada: read('entrada'),
    saida: read('saida'),
    intervalo_inicio: read('intervalo_inicio'),
    intervalo_fim: read('intervalo_fim'),
  };
}
