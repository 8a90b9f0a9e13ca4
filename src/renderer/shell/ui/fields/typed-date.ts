import { parseDateValue } from '../../../data/dates.ts';

/** A whole date as Brazilians write it, with or without its slashes, as yyyy-mm-dd. Empty for anything else. */
export function typedDate(typed: string): string {
  const [, day = '', month = '', year] = /^(\d\d|\d(?=\/))\/?(\d\d|\d(?=\/))\/?((?:19|20)\d\d)$/.exec(typed) ?? [];
  const date = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  return parseDateValue(date) ? date : '';
}
