/** A row as it arrives: a JSON object whose fields are not known in advance. */
export type PayloadRow = Record<string, unknown>;

export type ColumnType = 'TEXT' | 'INTEGER' | 'REAL';

/** Column types by name, in the order in which the rows name them. */
export type RowColumns = ReadonlyMap<string, ColumnType>;

export type StoredValue = string | number | bigint | null;

/** The first value that is a number or a boolean decides a column's type. Columns of earlier rows can be given to go on with. */
export function collectColumns(rows: readonly PayloadRow[], columns = new Map<string, ColumnType>()): RowColumns {
  for (const row of rows) {
    for (const field of Object.keys(row)) {
      const known = columns.get(field);
      if (known === undefined || known === 'TEXT') columns.set(field, typeOf(row[field]));
    }
  }
  return columns;
}

export function mergeColumns(lists: readonly RowColumns[]): RowColumns {
  const merged = new Map<string, ColumnType>();
  for (const [field, type] of lists.flatMap((columns) => [...columns])) {
    const known = merged.get(field);
    if (known === undefined || known === 'TEXT') merged.set(field, type);
  }
  return merged;
}

/** Entries of a list that are rows. An object without fields holds nothing to write. */
export function payloadRows(list: unknown): PayloadRow[] {
  if (!Array.isArray(list)) return [];
  return list.filter((entry) => isPlainRecord(entry) && Object.keys(entry).length > 0);
}

export function isPlainRecord(value: unknown): value is PayloadRow {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function storedValue(value: unknown): StoredValue {
  switch (typeof value) {
    case 'string':
    case 'bigint':
      return value;
    case 'number':
      // The driver binds every number as a fraction, which a text column would keep as "1.0".
      return Number.isSafeInteger(value) ? BigInt(value) : value;
    case 'boolean':
      return value ? 1n : 0n;
    case 'object':
      return value === null ? null : JSON.stringify(value);
    default:
      return null;
  }
}

function typeOf(value: unknown): ColumnType {
  if (typeof value === 'boolean') return 'INTEGER';
  if (typeof value !== 'number') return 'TEXT';
  return Number.isInteger(value) ? 'INTEGER' : 'REAL';
}
