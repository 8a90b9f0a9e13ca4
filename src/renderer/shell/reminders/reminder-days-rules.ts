/*
 * Decides on which days a reminder shows and lists the days of a month to ask about. All dates are
 * compared as local midnights, so that times of day play no part.
 */
import type { Reminder } from './lembretes-record.ts';

/** Whether the reminder shows on this day. */
export function reminderOccursOn(reminder: Reminder, date: Date): boolean {
  const { todo_dia, data_inicio, data_fim, repeticao, data_fim_repeticao } = reminder;
  // Must come before the date checks, which would otherwise hide it outside its dates.
  if (todo_dia) return true;
  if (!data_inicio) return false;

  const day = new Date(date.getFullYear(), date.getMonth(), date.getDate());
  const start = reminderDateAtMidnight(data_inicio);
  if (day < start) return false;
  // Both ends still show, and the earlier one closes the window; a missing end sets no limit.
  if ([data_fim, data_fim_repeticao].some((end) => end && day > reminderDateAtMidnight(end))) return false;

  // Where clocks change in between, the days don't add up to whole ones.
  const daysSinceStart = Math.round((day.getTime() - start.getTime()) / DAY_MS);
  // A start on the 31st matches no day in April, so a monthly reminder skips that month.
  const isSameDayOfMonth = day.getDate() === start.getDate();
  switch (repeticao) {
    case 'nunca':
      return daysSinceStart === 0;
    case 'diario':
      return true;
    case 'semanal':
      return daysSinceStart % 7 === 0;
    case 'quinzenal':
      return daysSinceStart % 14 === 0;
    case 'mensal':
      return isSameDayOfMonth;
    case 'anual':
      return isSameDayOfMonth && day.getMonth() === start.getMonth();
    default:
      return false;
  }
}

/**
 * Text with a time but no zone is read as local time. The date alone would be read as UTC, which
 * is the day before in Brazil.
 */
export function reminderDateAtMidnight(text: string): Date {
  return new Date(`${text.slice(0, 10)}T00:00`);
}

/** Every day of the month, which counts from 0. */
export function reminderMonthDays(year: number, month: number): Date[] {
  // Day 0 of the next month is the last of this one: 2024 and 1 give 29.
  const lastDay = new Date(year, month + 1, 0).getDate();
  return Array.from({ length: lastDay }, (_, index) => new Date(year, month, index + 1));
}

const DAY_MS = 24 * 60 * 60 * 1000;
