import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { serverIdOf } from '../../sync/server-ids.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from './sales-rows.ts';

/** A finished sale gets a registered customer, or a consumer for its receipt. */
export const vincularClienteVendaOffline = buyerHandler('venda_cliente');
export const atualizarConsumidorVendaOffline = buyerHandler('venda_consumidor');

function buyerHandler(tipo: ChangeKind): OfflineHandler<OfflineRow> {
  return async (bridge, companyId, body, path) => {
    const vendaId = serverIdOf(pathId(path));
    const vendas = await saleWithBuyer(bridge, companyId, vendaId, body);
    const change = { tipo, referenciaTabela: 'vendas', referenciaId: vendaId, payload: { ...buyerOf(body), vendaId } };
    await saveOfflineChange(bridge, companyId, { vendas }, change);
    return { offline: true };
  };
}

/** The row to save in `vendas`, if the station knows the sale. */
export async function saleWithBuyer(
  bridge: TolvarinBridge,
  companyId: string,
  vendaId: string,
  body: OfflineRow,
): Promise<OfflineRow[]> {
  const venda = await readRow(bridge, 'vendas', vendaId, companyId);
  return venda ? [{ ...venda, ...buyerOf(body), atualizado_em: new Date().toISOString() }] : [];
}

/** The fields of a sale that tell who bought. */
export function buyerOf(record: OfflineRow): OfflineRow {
  return Object.fromEntries(Object.entries(record).filter(([field]) => buyerFields.includes(field)));
}

const buyerFields = ['cliente_id', 'cpf_consumidor', 'nome_consumidor', 'endereco_consumidor'];
