/*
 * Works out when an appointment starts and ends, as dates and as texts; without an end time it is
 * taken to last 30 minutes.
 */
import { formatDateBR } from '../../data/dates.ts';
import { minutesToHhmm } from '../../data/time-of-day.ts';
import { type Agendamento, appointmentStart } from '../agendamento-record.ts';

const LENGTH_WITHOUT_END_MS = 30 * 60_000;

/** When an appointment takes place, as dates and in words: 10/03/2026, 14:30, 15:00. */
export function appointmentTimeSpan(agendamento: Agendamento) {
  const { data_agendamento, hora_agendamento_fim } = agendamento;
  const start = appointmentStart(agendamento);
  // The end is read as if it were a start on the same date.
  const end = hora_agendamento_fim
    ? appointmentStart({ data_agendamento, hora_agendamento_inicio: hora_agendamento_fim })
    : new Date(start.getTime() + LENGTH_WITHOUT_END_MS);
  return { start, end, dayText: formatDateBR(start), startText: timeOf(start), endText: timeOf(end) };
}

/**
 * Local time: 14:30 goes through as 870 minutes.
 */
function timeOf(date: Date): string {
  return minutesToHhmm(date.getHours() * 60 + date.getMinutes());
}
