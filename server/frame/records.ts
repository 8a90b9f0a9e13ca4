import { randomUUID } from 'node:crypto';
import { type AskedPage, type Page, readPage } from './page.ts';
import type { Field, NewRecord, RecordKind, StoredRecord } from './record-kind.ts';
import { Refusal } from './refusal.ts';
import { columnOf, plainText, sortColumn, type Tables } from './tables.ts';

export interface Selection<T> {
  where?: Where<T>;
  /** At least one of these fields holds one of its values. They must have indexes. */
  anyOf?: { [F in Field<T>]?: readonly Value[] };
  /** Every word must occur somewhere in the kind's search fields. */
  search?: string | undefined;
  /** A field, with '-' before it for the highest first. Without it: in the order of creation. */
  sort?: Field<T> | `-${Field<T>}`;
}

/** A condition that is undefined doesn't count, so optional filters can be passed on as they come. */
export type Where<T> = { [F in Field<T>]?: Condition | undefined };

/** A value, a list of allowed values, or a range whose limits are included. Null also finds absent fields. */
type Condition = Value | readonly Value[] | { from?: Value | undefined; to?: Value | undefined };
type Value = string | number | boolean | null;

/** The records of one company, or of all. */
export class Records {
  readonly companyId: string | null;
  readonly #tables: Tables;
  readonly #now: string | undefined;

  constructor(tables: Tables, companyId: string | null, now?: string) {
    this.#tables = tables;
    this.companyId = companyId;
    this.#now = now;
  }

  /** The same records, to which new ones are added as of another time. */
  asOf(now: string): Records {
    return new Records(this.#tables, this.companyId, now);
  }

  find<T extends StoredRecord>(kind: RecordKind<T>, id: string): T | undefined {
    return this.first(kind, { where: { id } as Where<T> });
  }

  /** The record, or the refusal that it doesn't exist. */
  get<T extends StoredRecord>(kind: RecordKind<T>, id: string): T {
    const record = this.find(kind, id);
    if (!record) throw new Refusal(404, 'NAO_ENCONTRADO', 'Registro não encontrado.');
    return record;
  }

  first<T extends StoredRecord>(kind: RecordKind<T>, selection: Selection<T>): T | undefined {
    return this.#read(kind, selection, 1, 0)[0];
  }

  list<T extends StoredRecord>(kind: RecordKind<T>, selection: Selection<T> = {}): T[] {
    return this.#read(kind, selection, -1, 0);
  }

  page<T extends StoredRecord>(kind: RecordKind<T>, selection: Selection<T>, asked: AskedPage): Page<T> {
    const { page, perPage } = readPage(asked);
    const data = this.#read(kind, selection, perPage, (page - 1) * perPage);
    const isAll = page === 1 && data.length < perPage;
    return { data, page, perPage, total: isAll ? data.length : this.count(kind, selection) };
  }

  count<T extends StoredRecord>(kind: RecordKind<T>, selection: Selection<T> = {}): number {
    const { sql, values } = this.#conditions(kind, selection);
    return this.#prepare(`SELECT count(*) FROM ${this.#tables.of(kind)} ${sql}`)
      .pluck()
      .get(...values) as number;
  }

  /** What an indexed field holds, each value once, without reading the records. */
  values<T extends StoredRecord, F extends Field<T>>(kind: RecordKind<T>, field: F): T[F][] {
    const { sql, values } = this.#conditions(kind, {});
    return this.#prepare(`SELECT DISTINCT ${columnOf(field)} FROM ${this.#tables.of(kind)} ${sql}`)
      .pluck()
      .all(...values) as T[F][];
  }

  /** One more than the highest so far, for what is numbered per company; the field must hold numbers. */
  nextNumber<T extends StoredRecord>(kind: RecordKind<T>, field: Field<T>): number {
    return Number(this.first(kind, { sort: `-${field}` })?.[field] ?? 0) + 1;
  }

  insert<T extends StoredRecord>(kind: RecordKind<T>, record: NewRecord<T>): T {
    const id = record.id || randomUUID();
    const empresa_id = this.companyId ?? record.empresa_id ?? null;
    const criado_em = record.criado_em ?? this.#now ?? new Date().toISOString();
    const stored = { atualizado_em: criado_em, excluido: false, ...record, id, empresa_id, criado_em } as unknown as T;
    const { changes } = this.#prepare(
      `INSERT INTO ${this.#tables.of(kind)} (id, empresa_id, busca, dados) VALUES (?, ?, ?, ?) ON CONFLICT DO NOTHING`,
    ).run(id, empresa_id, searchText(kind, stored), JSON.stringify(stored));
    if (changes === 0) throw new Refusal(409, 'JA_EXISTE', 'Já existe um registro com este código.');
    return stored;
  }

  /** Changes the given fields and leaves the others. */
  update<T extends StoredRecord>(kind: RecordKind<T>, id: string, changes: Partial<T>): T {
    const before = this.get(kind, id);
    const { empresa_id, criado_em } = before;
    const stored: T = { ...before, ...changes, id, empresa_id, criado_em, atualizado_em: new Date().toISOString() };
    this.#prepare(`UPDATE ${this.#tables.of(kind)} SET busca = ?, dados = ? WHERE id = ?`).run(
      searchText(kind, stored),
      JSON.stringify(stored),
      id,
    );
    return stored;
  }

  remove<T extends StoredRecord>(kind: RecordKind<T>, id: string): void {
    this.get(kind, id);
    this.#prepare(`DELETE FROM ${this.#tables.of(kind)} WHERE id = ?`).run(id);
  }

  #read<T extends StoredRecord>(kind: RecordKind<T>, selection: Selection<T>, limit: number, offset: number): T[] {
    const { sql, values } = this.#conditions(kind, selection);
    const rows = this.#prepare(
      `SELECT dados FROM ${this.#tables.of(kind)} ${sql} ORDER BY ${order(kind, selection, limit)} LIMIT ? OFFSET ?`,
    )
      .pluck()
      .iterate(...values, limit, offset) as IterableIterator<string>;
    // One by one, each row's text is let go at once. The texts of a year of sales together take longer to clean up than to read.
    return Array.from(rows, (row) => JSON.parse(row) as T);
  }

  #conditions<T extends StoredRecord>(
    kind: RecordKind<T>,
    { where = {}, anyOf, search = '' }: Selection<T>,
  ): SqlCondition {
    const conditions = Object.entries<Condition | undefined>(where).flatMap(([field, condition]) =>
      condition === undefined ? [] : conditionSql(columnOf(field), condition),
    );
    if (anyOf) conditions.push(this.#anyOf(kind, anyOf));
    if (this.companyId !== null) {
      // The plus leaves a look-up by ids to their own index: by the company's, all of its records would be read.
      const plus = (where as Where<StoredRecord>).id === undefined ? '' : '+';
      conditions.unshift({ sql: `${plus}empresa_id = ?`, values: [this.companyId] });
    }
    for (const word of plainText(search).split(/\s+/).filter(Boolean)) {
      conditions.push({ sql: 'instr(busca, ?) > 0', values: [word] });
    }
    return {
      sql: conditions.length > 0 ? `WHERE ${conditions.map(({ sql }) => sql).join(' AND ')}` : '',
      values: conditions
        .flatMap(({ values }) => values)
        .map((value) => (typeof value === 'boolean' ? Number(value) : value)),
    };
  }

  /** Each field is looked up in its own index: an OR would read every record. The plus leaves the sorting to its index too. */
  #anyOf<T extends StoredRecord>(kind: RecordKind<T>, fields: Where<T>): SqlCondition {
    const lookUps = Object.entries(fields).map(([field, list]) =>
      this.#conditions(kind, { where: { [field]: list } as Where<T> }),
    );
    const found = lookUps.map(({ sql }) => `SELECT ordem FROM ${this.#tables.of(kind)} ${sql}`);
    return { sql: `+ordem IN (${found.join(' UNION ALL ')})`, values: lookUps.flatMap(({ values }) => values) };
  }

  #prepare(sql: string) {
    return this.#tables.prepare(sql);
  }
}

interface SqlCondition {
  sql: string;
  values: readonly Value[];
}

function conditionSql(column: string, condition: Condition): SqlCondition[] {
  if (condition === null) return [{ sql: `${column} IS NULL`, values: [] }];
  if (typeof condition !== 'object') return [{ sql: `${column} = ?`, values: [condition] }];
  if (isList(condition)) {
    return [{ sql: `${column} IN (SELECT value FROM json_each(?))`, values: [JSON.stringify(condition)] }];
  }

  const limits: SqlCondition[] = [];
  if (condition.from !== undefined) limits.push({ sql: `${column} >= ?`, values: [condition.from] });
  if (condition.to !== undefined) limits.push({ sql: `${column} <= ?`, values: [condition.to] });
  return limits;
}

function isList(condition: Condition): condition is readonly Value[] {
  return Array.isArray(condition);
}

function order<T extends StoredRecord>(kind: RecordKind<T>, { sort, where = {} }: Selection<T>, limit: number) {
  if (!sort) return 'ordem';
  const direction = sort.startsWith('-') ? 'DESC' : 'ASC';
  const field = sort.replace('-', '');
  const conditions: Record<string, Condition | undefined> = where;
  const isLookedUp = kind.indexes.some((name) => ['string', 'number'].includes(typeof conditions[name]));
  // A whole list is found by its value and then sorted. In the order of the sorting's index every record would be read.
  const plus = limit < 0 && isLookedUp && conditions[field] === undefined ? '+' : '';
  return `${plus}${sortColumn(kind, field)} ${direction}, ordem ${direction}`;
}

function searchText<T extends StoredRecord>(kind: RecordKind<T>, record: T): string {
  return kind.search.map((field) => plainText(record[field])).join('\n');
}
