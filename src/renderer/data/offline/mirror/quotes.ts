import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText, rowsById } from '../local-rows.ts';
import { deletedRows, readRowsOfQuote, staffLinks } from '../orcamentos/quotes-rows.ts';
import { pathId } from '../path-id.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { mirrorDeletion } from './records.ts';

/** The items and staff that the answer lists take the place of the stored ones. */
export const mirrorQuote: AnswerMirror = async ({ bridge, companyId, response, replaced }) => {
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
  await bridge.saveOfflineTables({ companyId, tables, replaced });
};

/** Of a quote that was cancelled. Its sale, which is cancelled with it, comes with the next warm-up. */
export const mirrorQuoteCancel: AnswerMirror = async (answer) => {
  const { orcamento } = answer.response;
  if (orcamento) await mirrorQuote({ ...answer, response: orcamento as OfflineRow });
  else await mirrorQuoteStatus(answer, { status: 'cancelado' });
};

/** Of a quote that became a service order, which stations don't keep. */
export const mirrorQuoteConversion: AnswerMirror = (answer) => mirrorQuoteStatus(answer, { status: 'convertido_os' });

async function mirrorQuoteStatus({ bridge, companyId, path }: MirroredAnswer, change: OfflineRow): Promise<void> {
  const changed = { ...change, id: pathId(path), atualizado_em: new Date().toISOString() };
  await bridge.saveOfflineTables({ companyId, tables: { orcamentos: [changed] } });
}

export const mirrorQuoteDeletion = mirrorDeletion('orcamentos');

function isList(value: unknown): value is OfflineRow[] {
  return Array.isArray(value);
}
