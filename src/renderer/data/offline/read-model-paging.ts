import { finiteNumber } from '../numbers.ts';
import { matchesSearch, searchKey } from '../search-text.ts';
import type { OfflineParams } from './offline-handler.ts';

export interface ReadModelListing {
  searchFields: readonly string[];
  /** Whether a row passes the filters of a request. */
  filter?: (row: Row, params: OfflineParams) => boolean;
  paginated?: boolean;
  /** What a request can ask to be told of all the rows that it finds. */
  resumo?: (rows: readonly Row[]) => object;
}

type Row = Readonly<Record<string, unknown>>;

/** Searches and filters a stored answer and cuts the page that was asked for. */
export function paginateReadModel(
  stored: unknown,
  { searchFields, filter, paginated = false, resumo }: ReadModelListing,
  params: OfflineParams,
): unknown {
  if (!paginated && searchFields.length === 0) return stored;

  const record = isRecord(stored) ? stored : {};
  const rows = filter ? listOf(stored).filter((row) => filter(row, params)) : listOf(stored);
  const kept = search(rows, searchFields, params);
  if (!paginated) return Array.isArray(stored) ? kept : { ...record, data: kept };

  const page = atLeastOne(params.page, record.page, 1);
  const perPage = atLeastOne(params.perPage, record.perPage, kept.length || 30);
  const data = kept.slice((page - 1) * perPage, page * perPage);
  return { ...record, data, page, perPage, total: kept.length, resumo: params.resumo ? resumo?.(kept) : undefined };
}

/** The rows of a stored answer, whichever shape it has. */
export function listOf(stored: unknown): Row[] {
  const record = isRecord(stored) ? stored : {};
  return [record.data, record.rows, stored].find(Array.isArray) ?? [];
}

function search(rows: Row[], fields: readonly string[], { search, busca, q }: OfflineParams): Row[] {
  const wanted = searchKey(search ?? busca ?? q);
  if (!wanted || fields.length === 0) return rows;
  return rows.filter((row) => matchesSearch(wanted, ...fields.map((field) => row[field])));
}

/** The first of the values that is a number. */
function atLeastOne(asked: unknown, stored: unknown, otherwise: number): number {
  return Math.max(1, Math.trunc(finiteNumber(asked, finiteNumber(stored, otherwise))));
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
