import { pathId } from '../path-id.ts';
import type { AnswerMirror } from './answer-mirror.ts';

/** Keeps the answered record in its table. */
export function mirrorRecord(table: string): AnswerMirror {
  return async ({ bridge, companyId, response }) => {
    if (!response.id) return;
    await bridge.saveOfflineTables({ companyId, tables: { [table]: [{ empresa_id: companyId, ...response }] } });
  };
}

/** Marks the record that stands at this position of the path. */
export function mirrorDeletion(table: string, position = 1): AnswerMirror {
  return async ({ bridge, companyId, path }) => {
    const deleted = { id: pathId(path, position), excluido: true, atualizado_em: new Date().toISOString() };
    await bridge.saveOfflineTables({ companyId, tables: { [table]: [deleted] } });
  };
}
