import { parseDateBr } from './dates.ts';

export interface Period {
  start: Date;
  end: Date;
}

/** The end itself belongs to the period only when it is included. Unreadable times lie in no period. */
export function isWithinPeriod(time: unknown, { start, end }: Period, { endIncluded = false } = {}): boolean {
  const date = parseDateBr(time);
  return date >= start && (endIncluded ? date <= end : date < end);
}

/** Times come with and without their zone, so their texts can't be compared. Rows of equal times keep their order. */
export function oldestFirst<Row>(rows: readonly Row[], timeOf: (row: Row) => unknown): Row[] {
  return rows
    .map((row) => ({ row, time: instantOf(timeOf(row)) }))
    .toSorted((a, b) => a.time - b.time)
    .map(({ row }) => row);
}

/** A time as a number to compare; unreadable ones come first. */
export function instantOf(time: unknown): number {
  return parseDateBr(time).getTime() || 0;
}
