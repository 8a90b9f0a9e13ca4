import { existsSync, renameSync, rmSync } from 'node:fs';
import { join, parse } from 'node:path';
import Database from 'better-sqlite3';
import { RECOVERY_NEWS } from '../ipc/host-bridge.ts';
import { isDamage } from './database-errors.ts';
import { migrate } from './migrate.ts';
import { columnExists, quoteIdentifier, tableExists } from './table-structure.ts';

/** What can be lost comes first: changes that the server doesn't have, with the ids that it gave, then logins and products. */
const MOST_NEEDED = ['sincronizador_dados_offline', 'config_local', 'usuarios', 'colaboradores', 'produtos'];

/**
 * Puts a damaged database file aside and a new one in its place, with all rows that can still be read. The old file is kept:
 * what can't be read here may be the only copy of a sale.
 */
export function recoverDatabase(path: string): void {
  const fresh = `${path}.novo`;
  removeFile(fresh);
  const target = new Database(fresh);
  const { dir, name, ext } = parse(path);
  const aside = join(dir, `${name}-danificado-${new Date().toISOString().replace(/[:.]/g, '-')}${ext}`);
  try {
    migrate(target);
    const isQueueWhole = takeOver(path, target);
    // The next synchronisation loads everything.
    target.exec(
      "DELETE FROM config_local WHERE chave LIKE 'cache\\_seed\\_%' ESCAPE '\\' OR chave LIKE 'cache\\_sync\\_dia:%' ESCAPE '\\'",
    );
    target.prepare('INSERT OR REPLACE INTO config_local VALUES (?, ?)').run(RECOVERY_NEWS, newsOf(isQueueWhole, aside));
  } catch (error) {
    target.close();
    removeFile(fresh);
    throw error;
  }
  target.close();
  for (const journal of ['-wal', '-shm', ''])
    if (existsSync(path + journal)) renameSync(path + journal, aside + journal);
  renameSync(fresh, path);
  console.error('[SQLite] Banco danificado guardado em:', aside);
}

function newsOf(isQueueWhole: boolean, aside: string): string {
  return isQueueWhole
    ? 'O que faltava enviar ao servidor foi recuperado. O restante está sendo carregado de novo.'
    : `Parte do que foi feito sem conexão pode faltar. Confira as últimas vendas e fale com o suporte: o arquivo antigo está em ${aside}.`;
}

/** True when every change that waited for the server was read. */
function takeOver(path: string, target: Database.Database): boolean {
  let source: Database.Database | undefined;
  let isQueueWhole = false;
  try {
    source = openDamaged(path);
    const found = listTables(source);
    const rank = ({ name }: { name: string }) => (MOST_NEEDED.includes(name) ? MOST_NEEDED.indexOf(name) : Infinity);
    for (const { name, sql } of found.toSorted((one, other) => (rank(one) < rank(other) ? -1 : 1))) {
      if (name === 'schema_version') continue;
      if (!tableExists(target, name)) target.exec(sql);
      const isWhole = copyRows(source, target, name);
      if (name === MOST_NEEDED[0]) isQueueWhole = isWhole;
    }
    copyIndexes(source, target);
  } catch (error) {
    if (!isDamage(error)) throw error;
  } finally {
    source?.close();
  }
  return isQueueWhole;
}

/** Readable also where the list of its tables is damaged: those that it names before the damage. */
function openDamaged(path: string): Database.Database {
  const db = new Database(path, { readonly: true });
  db.unsafeMode();
  db.pragma('writable_schema = ON');
  try {
    db.prepare('SELECT 1 FROM sqlite_master');
  } catch {
    // The first statement tells of the damage, later ones work with what was read.
  }
  return db;
}

interface StoredTable {
  name: string;
  sql: string;
}

function listTables(db: Database.Database): StoredTable[] {
  const tables: StoredTable[] = [];
  try {
    const listed = db.prepare("SELECT name, sql FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
    for (const table of listed.iterate()) tables.push(table as StoredTable);
  } catch (error) {
    if (!isDamage(error)) throw error;
  }
  return tables;
}

function copyRows(source: Database.Database, target: Database.Database, table: string): boolean {
  const columns = (source.prepare('SELECT name FROM pragma_table_info(?)').pluck().all(table) as string[]).filter(
    (column) => columnExists(target, table, column),
  );
  const names = columns.map(quoteIdentifier).join(', ');
  const insert = target.prepare(
    `INSERT OR IGNORE INTO ${quoteIdentifier(table)} (${names}) VALUES (${columns.map(() => '?').join(', ')})`,
  );
  const read = source
    .prepare(`SELECT rowid, ${names} FROM ${quoteIdentifier(table)} WHERE rowid > ? ORDER BY rowid`)
    .raw();
  return target.transaction(() => {
    let isWhole = true;
    let last = 0;
    // A page that can't be read ends the reading. It goes on behind it: row by row, then in ever longer steps.
    for (let skipped = 0; last < Number.MAX_SAFE_INTEGER; last += skipped < 1000 ? 1 : skipped) {
      try {
        for (const [rowid, ...values] of read.iterate(last) as IterableIterator<[number, ...unknown[]]>) {
          insert.run(values);
          last = rowid;
          skipped = 0;
        }
        break;
      } catch (error) {
        if (!isDamage(error)) throw error;
        isWhole = false;
        skipped = skipped < 1000 ? skipped + 1 : skipped * 2;
      }
    }
    return isWhole;
  })();
}

function copyIndexes(source: Database.Database, target: Database.Database): void {
  const indexes = source.prepare("SELECT name, sql FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL").all();
  for (const { name, sql } of indexes as { name: string; sql: string }[]) {
    const isKnown = target.prepare("SELECT 1 FROM sqlite_master WHERE type = 'index' AND name = ?").get(name);
    if (!isKnown) target.exec(sql);
  }
}

/** Throws for a file with pages that can't be read, which would fail only when somebody needs them. */
export function demandSoundFile(db: Database.Database): void {
  const faults = db.pragma('quick_check') as { quick_check: string }[];
  const damage = faults.find(({ quick_check }) => quick_check !== 'ok' && !aboutValues.test(quick_check));
  if (damage) throw new Database.SqliteError(damage.quick_check, 'SQLITE_CORRUPT');
}

/** Rows of older versions may break a rule that a later one has added. */
const aboutValues = / value in |constraint failed/;

function removeFile(path: string): void {
  for (const journal of ['', '-wal', '-shm']) rmSync(path + journal, { force: true });
}
