/** 05 de março de 2026. */
export const longDay = (date: Date) => longFormat.format(date);

/** 05/03/2026. */
export const shortDay = (date: Date) => shortFormat.format(date);

/** Março 2026. */
export function monthTitle(date: Date): string {
  const month = monthFormat.format(date);
  return `${month.charAt(0).toUpperCase()}${month.slice(1)} ${date.getFullYear()}`;
}

/** "qui", for Thursday. */
export const weekdayName = (date: Date) => weekdayFormat.format(date).replace('.', '');

/** The midnight with which a day (yyyy-mm-dd) begins on this device. */
export const dayDate = (day: string) => new Date(`${day}T00:00`);

const longFormat = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: 'long', year: 'numeric' });
const shortFormat = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: '2-digit', year: 'numeric' });
const monthFormat = new Intl.DateTimeFormat('pt-BR', { month: 'long' });
const weekdayFormat = new Intl.DateTimeFormat('pt-BR', { weekday: 'short' });
