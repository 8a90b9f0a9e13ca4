import type { Database } from 'better-sqlite3';
import type { PayloadRow } from '../../db/dynamic-columns.ts';
import { primaryKeyOf, readTableColumns } from '../../db/table-columns.ts';

/** The columns by which a list of rows, judged by its first one, finds the stored rows that it updates. */
export function inferConflictColumns(db: Database, table: string, firstRow: PayloadRow): readonly string[] {
  const linkKey = linkKeys.get(table);
  if (linkKey) return linkKey;

  const has = (column: string) => Object.hasOwn(firstRow, column);
  const storedKey = primaryKeyOf(readTableColumns(db, table));
  if (storedKey.length > 0 && storedKey.every(has)) return storedKey;
  if (has('id')) return has('empresa_id') ? ['empresa_id', 'id'] : ['id'];
  return Object.keys(firstRow).slice(0, 1);
}

const linkKeys: ReadonlyMap<string, readonly string[]> = new Map([
  ['colaborador_empresas', ['colaborador_id', 'empresa_id']],
  ['empresa_permissoes', ['empresa_id', 'permissao_id']],
]);
