/*
 * Explains, for a list of bookings, why they fall outside the shop's opening hours or the member's
 * shift. Each booking first gets its weightiest reason as a sentence with a placeholder for the
 * date; bookings with the same sentence are then grouped and their dates filled in. Hours are
 * compared as minutes from the start of a day and may run past `MIDNIGHT`, so a day's late
 * bookings and the next day's early ones can be held against the same night.
 */
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { formatDateBR } from '../../data/dates.ts';
import { addDays } from '../../data/days.ts';
import { groupById } from '../../data/group-by-id.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import { businessWeekOf, withUsualHours } from '../../settings/hours/business-hours-rules.ts';
import type { HorarioTrabalho } from '../../staff/horario-trabalho-record.ts';
import type { AgendamentoHorario } from '../agendamento-record.ts';
import { MIDNIGHT, type Stretch, stretchBetween, weekdayOf, workingShift } from '../working-shift-rules.ts';

interface WorkingWeeks {
  horariosFuncionamento: readonly HorarioFuncionamento[];
  /** The member's. */
  horariosTrabalho: readonly HorarioTrabalho[];
}

/** Why nobody works at these times, a text for each reason with all its dates. They can be booked all the same. */
export function outOfHoursTexts(
  colaborador: { nome: string },
  times: readonly AgendamentoHorario[],
  { horariosFuncionamento, horariosTrabalho }: WorkingWeeks,
): string[] {
  const firstName = colaborador.nome.split(' ')[0] ?? '';
  const openOn = (day: string) => openingHours(horariosFuncionamento, day);
  const workedOn = (day: string) => workingShift(horariosTrabalho, day);

  // The order of the checks is the order of weight: a closed shop, the member's day off, the
  // shop's hours, the member's hours. The date stays a placeholder, because the sentence is also
  // the grouping key and a real date would split the group. A booking within both hours gives '',
  // which is filtered out at the end.
  function reasonAt(time: AgendamentoHorario): string {
    const [open, worked] = [openOn(time.data_agendamento), workedOn(time.data_agendamento)];
    const [isOpen, isWorked] = [isWithin(openOn, time), isWithin(workedOn, time)];
    // Both tests are needed: at 01:00 on a closed Sunday `open` is null, yet the booking may lie
    // within Saturday's night.
    if (!isOpen && !open) return `A empresa não abre em ${DATES}.`;
    if (!isWorked && !worked) return `${firstName} não trabalha em ${DATES}.`;
    if (!isOpen && open) return `Fora do horário em ${DATES}: a empresa abre ${hoursText(open)}.`;
    if (!isWorked && worked) return `Fora do horário em ${DATES}: ${firstName} trabalha ${hoursText(worked)}.`;
    return '';
  }

  // A booking with an empty day or time is still being filled in and can't be judged yet.
  const timed = times.filter(
    ({ data_agendamento, hora_agendamento_inicio, hora_agendamento_fim }) =>
      data_agendamento && hora_agendamento_inicio && hora_agendamento_fim,
  );
  return Array.from(groupById(timed, reasonAt), ([reason, ofReason]) =>
    reason.replace(DATES, ofReason.map(({ data_agendamento }) => formatDateBR(data_agendamento)).join(', ')),
  ).filter(Boolean);
}

/** Where a text names its dates. */
const DATES = '{datas}';

/** Null on a closed day. A shop that has no open day at all has stored no hours yet. */
function openingHours(week: readonly HorarioFuncionamento[], day: string): Stretch | null {
  // `every` is also true for an empty list, so a shop without any rows counts as open all day too.
  if (week.every(({ fechado }) => fechado)) return { start: 0, end: MIDNIGHT };
  const weekday = weekdayOf(day)?.key;
  const { abertura, fechamento, fechado } = withUsualHours(weekday && businessWeekOf(week)[weekday]);
  return fechado ? null : stretchBetween(abertura, fechamento);
}

/** The hours after midnight belong to the day on which they began. */
function isWithin(
  hoursOn: (day: string) => Stretch | null,
  { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim }: AgendamentoHorario,
): boolean {
  const start = hhmmToMinutes(hora_agendamento_inicio);
  // An end before the start is raised to the start, so 17:30 to 10:00 is judged as the moment
  // 17:30.
  const end = Math.max(start, hhmmToMinutes(hora_agendamento_fim));
  // Tries the day's own hours, then those of the day before. For Sunday 01:00 to 02:00 the second
  // try gives 1500 to 1560, which fits Saturday's 18:00 to 02:00, or 1080 to 1560. The booking
  // must fit into one stretch as a whole.
  return [0, 1].some((daysAgo) => {
    const hours = hoursOn(addDays(data_agendamento, -daysAgo));
    const midnight = daysAgo * MIDNIGHT;
    return hours !== null && hours.start <= midnight + start && midnight + end <= hours.end;
  });
}

/**
 * The remainder brings an end after midnight back onto the clock: 1560 becomes 120, shown as
 * 02:00.
 */
function hoursText({ start, end }: Stretch): string {
  return `das ${minutesToHhmm(start)} às ${minutesToHhmm(end % MIDNIGHT)}`;
}
