/** Rows by an id that they name, as text: the payments of each sale, the items of each comanda. */
export function groupById<Row>(rows: readonly Row[], idOf: (row: Row) => unknown): Map<string, Row[]> {
  const groups = new Map<string, Row[]>();
  for (const row of rows) {
    const id = String(idOf(row) ?? '');
    const group = groups.get(id);
    if (group) group.push(row);
    else groups.set(id, [row]);
  }
  return groups;
}
