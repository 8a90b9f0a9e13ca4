import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { assertComandaNotLocked } from '../../../comandas/comanda-lock-rules.ts';
import type { ComandaItem, ComandaItemEdicao } from '../../../comandas/comanda-record.ts';
import { preparationNotes } from '../../../comandas/preparation-notes-rules.ts';
import { roundCentavos } from '../../money.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { findById } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { stoppedUnits } from '../preparo/preparation-items.ts';
import { planKitchenEdit } from '../preparo/preparation-units.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { comandaItemChange, comandaItemRows } from './comandas-item-change.ts';
import { readComandaItems, readOpenComanda } from './comandas-snapshot.ts';
import { readComandaItemViews } from './comandas-view.ts';

type EdicaoItem = Partial<ComandaItemEdicao & Pick<ComandaItem, 'valor_unitario_centavos'>>;

export const editarItemComandaOffline: OfflineHandler<EdicaoItem, ComandaItem> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const { comanda, itens_comanda, item: stored } = await readOrderedItem(bridge, companyId, path);
  const storedQuantity = finiteNumber(stored.quantidade);
  const quantidade = body.quantidade == null ? storedQuantity : editedQuantity(body.quantidade);
  if (quantidade > storedQuantity) assertComandaNotLocked(comanda);
  const viewOf = await readComandaItemViews(bridge, companyId, [stored]);

  const price = finiteNumber(body.valor_unitario_centavos ?? stored.valor_unitario_centavos);
  const valor_unitario_centavos = Math.max(0, Math.round(price));
  const item: OfflineRow = {
    ...stored,
    quantidade,
    valor_unitario_centavos,
    total_centavos: roundCentavos(quantidade * valor_unitario_centavos),
    observacoes: body.observacoes ?? stored.observacoes,
    brinde: body.brinde ?? stored.brinde,
    atualizado_em: new Date().toISOString(),
  };
  const view = viewOf(item);
  const line = { ...item, observacoes: preparationNotes(view) };
  const { lote_pedido_id = newId() } = body;
  const kitchen = await planKitchenEdit(bridge, companyId, line, { before: storedQuantity, comanda, lote_pedido_id });
  const tables = { ...comandaItemRows({ comanda, itens_comanda }, [item]), itens_preparo: kitchen.units };
  const change = comandaItemChange('comanda_item_editar', item, { ...body, lote_pedido_id, itemId: item.id });
  await saveOfflineChange(bridge, companyId, tables, change);
  kitchen.print();
  return view;
};

export const cancelarItemComandaOffline: OfflineHandler<
  { motivo_cancelamento?: string },
  { mensagem: string }
> = async (bridge, companyId, body, path) => {
  const motivo_cancelamento = body.motivo_cancelamento?.trim();
  if (!motivo_cancelamento) throw new Error('Motivo do cancelamento e obrigatorio.');
  const { comanda, itens_comanda, item: stored } = await readOrderedItem(bridge, companyId, path);

  const item = {
    ...stored,
    status: 'cancelado',
    observacoes: motivo_cancelamento,
    cancelado_por_nome: getSessionIdentity().user?.nome ?? null,
    atualizado_em: new Date().toISOString(),
  };
  const change = comandaItemChange('comanda_item_remover', item, { itemId: stored.id, motivo_cancelamento });
  const itens_preparo = await stoppedUnits(bridge, companyId, { comanda_item_id: [stored.id] });
  const tables = { ...comandaItemRows({ comanda, itens_comanda }, [item]), itens_preparo };
  await saveOfflineChange(bridge, companyId, tables, change);
  return { mensagem: 'Item cancelado offline.' };
};

/** An item that can still be changed, with its comanda and all items of that. */
async function readOrderedItem(bridge: TolvarinBridge, companyId: string, path: string) {
  const [comanda, itens_comanda] = await Promise.all([
    readOpenComanda(bridge, companyId, pathId(path)),
    readComandaItems(bridge, companyId, pathId(path)),
  ]);
  const item = findById(itens_comanda, pathId(path, 3));
  if (!comanda || !item) throw new Error('Item nao encontrado no cache local.');
  return { comanda, itens_comanda, item };
}

/** Weighed products are edited in steps of a gram. */
function editedQuantity(value: unknown): number {
  const quantity = Number(finiteNumber(value).toFixed(3));
  return quantity > 0 ? quantity : 1;
}
