import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import { assertComandaNotLocked } from '../../comandas/comanda-lock.ts';
import type { ComandaItem, ComandaItemEdicao } from '../../comandas/comanda-record.ts';
import { roundCentavos } from '../money.ts';
import { finiteNumber } from '../numbers.ts';
import { getSessionIdentity } from '../session/session.ts';
import { queueComandaItemChange, saveComandaItems } from './comandas-item-change.ts';
import { findOpenComanda, loadComandaSnapshot } from './comandas-snapshot.ts';
import { comandaItemView } from './comandas-view.ts';
import { findById, sameId } from './local-rows.ts';
import type { OfflineHandler } from './offline-handler.ts';
import { pathId } from './path-id.ts';
import { createPreparationItemsForComandaItem } from './preparation-units.ts';

type EdicaoItem = Partial<ComandaItemEdicao & Pick<ComandaItem, 'valor_unitario_centavos'>>;

export const editarItemComandaOffline: OfflineHandler<EdicaoItem, ComandaItem> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const snapshot = await loadComandaSnapshot(bridge, companyId, ['comandas', 'itens_comanda', 'produtos']);
  const { comanda, item: stored } = findOrderedItem(snapshot, path);
  const storedQuantity = finiteNumber(stored.quantidade);
  const quantidade = body.quantidade == null ? storedQuantity : editedQuantity(body.quantidade);
  if (quantidade > storedQuantity) assertComandaNotLocked(comanda);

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
  await saveComandaItems(bridge, companyId, { ...snapshot, comanda }, [item]);
  await createPreparationItemsForComandaItem(bridge, companyId, item, comanda);
  await queueComandaItemChange(bridge, companyId, 'comanda_item_editar', item, { ...body, itemId: item.id });
  return comandaItemView(item, findById(snapshot.produtos, item.produto_id));
};

export const cancelarItemComandaOffline: OfflineHandler<
  { motivo_cancelamento?: string },
  { mensagem: string }
> = async (bridge, companyId, body, path) => {
  const motivo_cancelamento = body.motivo_cancelamento?.trim();
  if (!motivo_cancelamento) throw new Error('Motivo do cancelamento e obrigatorio.');
  const snapshot = await loadComandaSnapshot(bridge, companyId, ['comandas', 'itens_comanda']);
  const { comanda, item: stored } = findOrderedItem(snapshot, path);

  const item = {
    ...stored,
    status: 'cancelado',
    observacoes: motivo_cancelamento,
    cancelado_por_nome: getSessionIdentity().user?.nome ?? null,
    atualizado_em: new Date().toISOString(),
  };
  await saveComandaItems(bridge, companyId, { ...snapshot, comanda }, [item]);
  const change = { itemId: stored.id, motivo_cancelamento };
  await queueComandaItemChange(bridge, companyId, 'comanda_item_remover', item, change);
  return { mensagem: 'Item cancelado offline.' };
};

/** An item that can still be changed. */
function findOrderedItem(
  { comandas, itens_comanda }: Record<'comandas' | 'itens_comanda', OfflineRow[]>,
  path: string,
): { comanda: OfflineRow; item: OfflineRow } {
  const comanda = findOpenComanda(comandas, pathId(path));
  const item = findById(itens_comanda, pathId(path, 3));
  if (!comanda || !item || !sameId(item.comanda_id, comanda.id)) throw new Error('Item nao encontrado no cache local.');
  return { comanda, item };
}

/** Weighed products are edited in steps of a gram. */
function editedQuantity(value: unknown): number {
  const quantity = Number(finiteNumber(value).toFixed(3));
  return quantity > 0 ? quantity : 1;
}
