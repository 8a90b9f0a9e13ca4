/** A typed percentage, kept between 0 and 100. Null for an empty text; undefined for one that is no number, which changes nothing. */
export function percentageOf(typed: string): number | null | undefined {
  if (typed === '') return null;
  const percentage = Number(typed.replace(',', '.').replace(/[^\d.]/g, ''));
  return Number.isNaN(percentage) ? undefined : Math.min(100, percentage);
}
