import { hhmmToMinutes, minutesToHhmm } from '../../src/renderer/data/time-of-day.ts';
import { weekdayOf, workingShift } from '../../src/renderer/scheduling/working-shift-rules.ts';
import { businessWeekOf, withUsualHours } from '../../src/renderer/settings/hours/business-hours-rules.ts';
import type { Records } from '../frame/records.ts';
import { horariosFuncionamento } from '../settings/records/horarios-funcionamento.ts';
import { horariosTrabalho } from '../staff/records/horarios-trabalho.ts';
import { appointmentsOf, overlap, type Span, spanOf } from './appointment-times.ts';
import { schedulingSettings } from './records/configuracoes-agendamento.ts';
import { type Ausencia, ausencias, feriados } from './records/dias-sem-atendimento.ts';

interface DayAvailability {
  /** Nobody can book: the shop is closed, or the member of staff is off or away all day. */
  isUnavailable: boolean;
  /** In minutes. */
  step: number;
  open: Span;
  taken: Span[];
}

/** What can be booked with a member of staff on a day (yyyy-mm-dd). */
export function dayAvailability(company: Records, colaborador_id: string, day: string): DayAvailability {
  const weekday = weekdayOf(day)?.key;
  const { abertura, fechamento, fechado } = withUsualHours(
    weekday && businessWeekOf(company.list(horariosFuncionamento).map(({ empresa_id, ...hours }) => hours))[weekday],
  );
  const opening = hhmmToMinutes(abertura);
  const closing = hhmmToMinutes(fechamento);
  const shift = workingShift(company.list(horariosTrabalho, { where: { colaborador_id } }), day);
  const open = {
    start: Math.max(opening, shift?.start ?? 0),
    // A night is booked up to its midnight.
    end: Math.min(closing > opening ? closing : LAST_MINUTE, shift?.end ?? LAST_MINUTE),
  };
  const away = company.list(ausencias, { where: { colaborador_id } }).filter((absence) => isAwayOn(absence, day));
  return {
    isUnavailable:
      fechado ||
      !shift ||
      open.start >= open.end ||
      company.count(feriados, { where: { data: day } }) > 0 ||
      away.some(({ tipo }) => tipo === 'falta' || tipo === 'ferias'),
    step: schedulingSettings(company).intervalo_minutos,
    open,
    taken: [
      ...appointmentsOf(company, colaborador_id, day).map(spanOf),
      ...away.map(absentSpan),
      ...(shift?.pause ? [shift.pause] : []),
    ],
  };
}

/** Every step of the day that a booking or an absence touches. */
export function takenSteps({ step, open, taken }: DayAvailability): string[] {
  const steps: string[] = [];
  for (let start = open.start; start < open.end; start += step) {
    const isTaken = taken.some((span) => overlap({ start, end: start + step }, withLength(span)));
    if (isTaken) steps.push(minutesToHhmm(start));
  }
  return steps;
}

const LAST_MINUTE = hhmmToMinutes('23:59');

function isAwayOn({ tipo, data, data_inicio, data_termino }: Ausencia, day: string): boolean {
  if (tipo !== 'ferias') return data === day;
  return (data_inicio ?? data) <= day && day <= (data_termino ?? data);
}

function absentSpan({ horario_inicio, horario_termino }: Ausencia): Span {
  return { start: hhmmToMinutes(horario_inicio ?? ''), end: hhmmToMinutes(horario_termino ?? '') };
}

/** An appointment without an end takes its first minute. */
function withLength({ start, end }: Span): Span {
  return { start, end: Math.max(end, start + 1) };
}
