import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText, rowsById } from '../local-rows.ts';
import { deletedRows, readRowsOfQuote, staffLinks } from '../orcamentos/quotes-rows.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorDeletion } from './records.ts';

/** The items and staff that the answer lists take the place of the stored ones. */
export const mirrorQuote: AnswerMirror = async ({ bridge, companyId, response }) => {
  const { itens, colaboradores, ...quote } = response;
  if (!quote.id) return;
  const tables: Record<string, OfflineRow[]> = { orcamentos: [quote] };
  if (isList(itens)) {
    const listed = rowsById(itens);
    const stored = await readRowsOfQuote(bridge, 'orcamento_itens', quote.id);
    tables.orcamento_itens = [
      ...deletedRows(stored.filter(({ id }) => !listed.has(idText(id)))),
      ...itens.map((item) => ({ empresa_id: companyId, excluido: false, ...item })),
    ];
  }
  if (isList(colaboradores)) {
    const stored = await readRowsOfQuote(bridge, 'orcamento_colaboradores', quote.id);
    const staffIds = colaboradores.map(({ id }) => id);
    const links = staffLinks({ id: idText(quote.id), empresa_id: companyId }, staffIds);
    tables.orcamento_colaboradores = [...deletedRows(stored), ...links];
  }
  await bridge.saveOfflineTables({ companyId, tables });
};

export const mirrorQuoteDeletion = mirrorDeletion('orcamentos');

function isList(value: unknown): value is OfflineRow[] {
  return Array.isArray(value);
}
