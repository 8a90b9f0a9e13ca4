/**
 * For a route that replaces a whole record, whose body is made of it: the record as its list has it by now. `gone` tells the user
 * that somebody has deleted it.
 */
export function storedIn<Row extends { id: string }>(rows: readonly Row[], id: string, gone: string): Row {
  const stored = rows.find((row) => row.id === id);
  if (!stored) throw new Error(gone);
  return stored;
}
