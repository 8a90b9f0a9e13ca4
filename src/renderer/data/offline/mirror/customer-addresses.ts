import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText, readTableSafe, rowsById } from '../local-rows.ts';
import { deletedRows } from '../orcamentos/quotes-rows.ts';
import { pathId } from '../path-id.ts';
import type { AnswerMirror } from './answer-mirror.ts';

/** Every change of a customer's addresses is answered with the whole list. */
export const mirrorCustomerAddresses: AnswerMirror = async ({ bridge, companyId, response, path }) => {
  const { enderecos } = response;
  if (!Array.isArray(enderecos)) return;
  const cliente_id = pathId(path);
  const listed = rowsById<OfflineRow>(enderecos);
  const stored = await readTableSafe(bridge, 'clientes_enderecos', companyId, { cliente_id: [cliente_id] });
  const clientes_enderecos = [
    ...deletedRows(stored.filter(({ id }) => !listed.has(idText(id)))),
    ...enderecos.map((endereco) => ({ empresa_id: companyId, excluido: false, ...endereco, cliente_id })),
  ];
  await bridge.saveOfflineTables({ companyId, tables: { clientes_enderecos } });
};
