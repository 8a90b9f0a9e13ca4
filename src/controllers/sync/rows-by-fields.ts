import type { PayloadRow } from '../../db/dynamic-columns.ts';

/** Rows with the same fields in one list: written together, a row would empty the columns that only another one carries. */
export function rowsByFields(rows: readonly PayloadRow[]): PayloadRow[][] {
  const lists = new Map<string, PayloadRow[]>();
  let fields: string[] = [];
  let list: PayloadRow[] = [];
  for (const row of rows) {
    const ownFields = Object.keys(row);
    if (!isSame(ownFields, fields)) {
      fields = ownFields;
      const key = fields.toSorted().join('\n');
      list = lists.get(key) ?? [];
      lists.set(key, list);
    }
    list.push(row);
  }
  return [...lists.values()];
}

/** Most lists are alike from the first row to the last, so this spares the sorting. */
function isSame(one: readonly string[], other: readonly string[]): boolean {
  return one.length === other.length && one.every((field, index) => field === other[index]);
}
