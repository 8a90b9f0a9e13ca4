import { isSameValue } from './changed-fields.ts';

/**
 * A list that the user and somebody else have changed since it was `read`. Rows that the user has touched stay as the user has
 * them; all others are as `stored` has them by now.
 */
export function mergedRows<Row>(
  read: readonly Row[],
  typed: readonly Row[],
  stored: readonly Row[],
  keyOf: (row: Row, rows: readonly Row[]) => string,
): Row[] {
  const byKey = (rows: readonly Row[]) => new Map(rows.map((row) => [keyOf(row, rows), row]));
  const [before, mine, theirs] = [byKey(read), byKey(typed), byKey(stored)];
  const kept = [...mine].flatMap(([key, row]) => (isSameValue(row, before.get(key)) ? (theirs.get(key) ?? []) : row));
  const added = [...theirs].filter(([key]) => !before.has(key) && !mine.has(key)).map(([, row]) => row);
  return [...kept, ...added];
}
