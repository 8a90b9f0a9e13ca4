import { AUTH_SCHEMA } from '../../db/schema/auth-schema.ts';
import { SYNC_SCHEMA } from '../../db/schema/sync-schema.ts';

/** Tables of the host itself. Rows from the server may join them, but never take the place of what they hold. */
export function isFixedTable(table: string): boolean {
  return fixedTables.has(table.toLowerCase());
}

const fixedTables = new Set([
  ...Object.keys(AUTH_SCHEMA.tables),
  ...Object.keys(SYNC_SCHEMA.tables),
  'schema_version',
  'offline_read_models',
]);
