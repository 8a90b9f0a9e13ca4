import { parseDateValue } from '../../../data/dates.ts';

/**
 * A whole date as Brazilians write it, with or without its slashes, as yyyy-mm-dd. Empty for anything else. A year may have two digits,
 * unless they may go on, as 19 and 20 do, or be of either century.
 */
export function typedDate(typed: string): string {
  const [, day = '', month = '', year = ''] =
    /^(\d\d|\d(?=\/))\/?(\d\d|\d(?=\/))\/?((?:19|20)\d\d|2[1-9]|[5-9]\d)$/.exec(typed) ?? [];
  const century = year.length === 4 ? '' : year < '50' ? '20' : '19';
  const date = `${century}${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  return parseDateValue(date) ? date : '';
}
