type DateValue = Date | string | null | undefined;

/** A date, or null for what can't be read; a text without a zone is in local time. */
export function parseDateValue(value: unknown): Date | null {
  const text = typeof value === 'string' ? value.trim() : '';
  const date = value instanceof Date ? value : readIso(isDay(text) ? `${text}T00:00` : text);
  return isValid(date) ? date : null;
}

/** A date, invalid for what can't be read; a time without a zone is in Brasília's time. */
export function parseDateBr(value: unknown): Date {
  if (value instanceof Date) return value;
  const text = typeof value === 'string' ? value.trim() : '';

  const day = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text);
  if (day) return localDate(day[1], day[2], day[3]);
  const written = /^(\d\d)\/(\d\d)\/(\d{4})(?: (\d\d):(\d\d)(?::(\d\d))?)?$/.exec(text);
  if (written) return localDate(written[3], written[2], written[1], written[4], written[5], written[6]);
  return readIso(/(Z|[+-]\d\d:\d\d)$/i.test(text) ? text : `${text}-03:00`);
}

/** Day and time in Brasília: 10/03/2024, 14:30. */
export function formatDateTimeBR(value: DateValue, options?: Intl.DateTimeFormatOptions): string {
  const date = parseDateBr(value);
  if (!isValid(date)) return 'Data invalida';
  const format = options ? new Intl.DateTimeFormat('pt-BR', { ...dateTime, ...options }) : dateTimeFormat;
  return format.format(date);
}

/** Day and time on this device, to the second: 10/03/2024 14:30:15. Empty for what can't be read. */
export function formatDateTimeSecondsBr(value: unknown): string {
  const date = parseDateBr(value);
  return isValid(date) ? secondsFormat.format(date).replace(',', '') : '';
}

/** The day on this device's calendar: 10/03/2024. */
export function formatDateBR(value: DateValue): string {
  if (!value) return 'Não informada';
  const date = parseDateValue(value);
  return date ? dayFormat.format(date) : 'Data inválida';
}

/** From `start` on, the next day that falls on this day of the month, or on the last one of a shorter month. */
export function nextDateForDayOfMonth(day: number | string, start: Date = new Date()): Date {
  const wanted = Math.min(Math.max(Number(day), 1), 31);
  const inMonth = (month: number) => {
    const lastDay = new Date(start.getFullYear(), month + 1, 0).getDate();
    return new Date(start.getFullYear(), month, Math.min(wanted, lastDay));
  };
  const thisMonth = inMonth(start.getMonth());
  return start.getDate() > thisMonth.getDate() ? inMonth(start.getMonth() + 1) : thisMonth;
}

/** Only ISO 8601: left to itself, Date takes 10/03/2024 for a day in October. */
function readIso(text: string): Date {
  const iso = text.replace(' ', 'T').toUpperCase();
  const isIso = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?$/.test(iso);
  return new Date(isIso && existsInCalendar(iso.slice(0, 'yyyy-mm-dd'.length)) ? iso : Number.NaN);
}

/** Date takes February 30 for March 2. */
function existsInCalendar(day: string): boolean {
  return new Date(`${day}T00:00Z`).getUTCDate() === Number(day.slice(-2));
}

function localDate(year = '', month = '', day = '', hours = '0', minutes = '0', seconds = '0'): Date {
  const [monthNumber, dayNumber] = [Number(month) || 1, Number(day) || 1];
  return new Date(Number(year), monthNumber - 1, dayNumber, Number(hours), Number(minutes), Number(seconds));
}

function isDay(text: string): boolean {
  return /^\d{4}-\d\d-\d\d$/.test(text);
}

function isValid(date: Date): boolean {
  return !Number.isNaN(date.getTime());
}

const day = { day: '2-digit', month: '2-digit', year: 'numeric' } as const;
const dateTime = { ...day, hour: '2-digit', minute: '2-digit', timeZone: 'America/Sao_Paulo' } as const;
const dayFormat = new Intl.DateTimeFormat('pt-BR', day);
const secondsFormat = new Intl.DateTimeFormat('pt-BR', {
  ...day,
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
});
const dateTimeFormat = new Intl.DateTimeFormat('pt-BR', dateTime);
