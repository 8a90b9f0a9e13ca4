export interface StoredRecord {
  id: string;
  empresa_id?: string | null;
  criado_em: string;
  atualizado_em: string;
  /** True on what was deleted, but is still named by others. */
  excluido?: boolean;
  /** Under which a station sent the record. */
  offline_id?: string | null;
}

export interface RecordKind<T extends StoredRecord> {
  name: string;
  /** Fields by which many records are filtered or sorted. */
  indexes: readonly Field<T>[];
  /**
   * Fields that a search looks through. Sorting by them ignores case and accents, and the first one is indexed for it; numbers
   * that are searched stand under `indexes` too, and sort as numbers.
   */
  search: readonly Field<T>[];
}

/** What a record needs to be created; an id that the station sent is kept. */
export type NewRecord<T extends StoredRecord> = Omit<T, keyof StoredRecord> & Partial<StoredRecord>;

export type Field<T> = keyof T & string;

/** Declares a kind of record, one file each in its area's records/. */
export function recordKind<T extends StoredRecord>(
  name: string,
  { indexes = [], search = [] }: Partial<Omit<RecordKind<T>, 'name'>> = {},
): RecordKind<T> {
  return { name, indexes, search };
}
