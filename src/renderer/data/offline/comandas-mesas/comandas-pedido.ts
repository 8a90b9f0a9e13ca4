import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { assertComandaNotLocked } from '../../../comandas/comanda-lock-rules.ts';
import type { ComandaItem, ComandaItemStatus, NovoItemComanda } from '../../../comandas/comanda-record.ts';
import { goodsTaken } from '../../../comandas/goods-taken-rules.ts';
import { preparationNotes } from '../../../comandas/preparation-notes-rules.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { isDeleted, isSet, sameId } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { planKitchenOrder } from '../preparo/preparation-units.ts';
import { checkOfflineStock } from '../produtos/offline-stock-check.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { comandaItemChange, comandaItemRows } from './comandas-item-change.ts';
import { readComandaItems, readOpenComanda } from './comandas-snapshot.ts';
import { readComandaItemViews } from './comandas-view.ts';

interface ItemPedido extends Partial<NovoItemComanda>, OfflineBody {
  status?: ComandaItemStatus;
}

interface ItemAdicionado extends ComandaItem {
  /** As the order left it. */
  comanda: OfflineRow;
}

export const adicionarItemComandaOffline: OfflineHandler<ItemPedido, ItemAdicionado | undefined> = async (
  bridge,
  companyId,
  item,
  path,
) => {
  const [added] = await placeOrder(bridge, companyId, pathId(path), [item], newId());
  return added;
};

/** An order of several items, which reach the kitchen and the server together. */
export const adicionarLoteComandaOffline: OfflineHandler<
  { itens?: readonly ItemPedido[] },
  { lote_pedido_id: string; itens: ItemAdicionado[] }
> = async (bridge, companyId, { itens }, path) => {
  if (!itens?.length) throw new Error('Nenhum item no pedido.');
  const lote_pedido_id = newId();
  const pending = itens.map((item) => ({ ...item, status: 'pendente' as const }));
  return { lote_pedido_id, itens: await placeOrder(bridge, companyId, pathId(path), pending, lote_pedido_id) };
};

async function placeOrder(
  bridge: TolvarinBridge,
  companyId: string,
  comandaId: string,
  itens: readonly ItemPedido[],
  lote_pedido_id: string,
): Promise<ItemAdicionado[]> {
  if (!getSessionIdentity().usuarioId) throw new Error('Comanda invalida.');
  const [found, itens_comanda] = await Promise.all([
    readOpenComanda(bridge, companyId, comandaId),
    readComandaItems(bridge, companyId, comandaId),
  ]);
  if (!found) throw new Error('Comanda nao encontrada ou ja fechada.');
  assertComandaNotLocked(found);

  const rows = itens.map((item) => ({ ...newItem(companyId, comandaId, item), lote_pedido_id }));
  const wanted: OfflineRow[] = [...rows, ...orderedBefore(itens_comanda, rows)];
  await checkOfflineStock(
    bridge,
    companyId,
    wanted.map((item) => ({ produto_id: item.produto_id, quantidade: goodsTaken(item) })),
  );
  const viewOf = await readComandaItemViews(bridge, companyId, rows);

  const tables = comandaItemRows({ comanda: found, itens_comanda }, rows);
  const [comanda] = tables.comandas;
  const lines = rows.map((row) => ({ ...row, observacoes: preparationNotes(row) }));
  const kitchen = await planKitchenOrder(bridge, companyId, lines, { comanda, lote_pedido_id });
  const changes = rows.map((row) => comandaItemChange('comanda_item_adicionar', row, row));
  await saveOfflineChange(bridge, companyId, { ...tables, itens_preparo: kitchen.units }, ...changes);
  kitchen.print();
  return rows.map((row) => ({ ...viewOf(row), comanda }));
}

function newItem(companyId: string, comanda_id: string, item: ItemPedido) {
  const quantidade = Math.max(1, Math.round(finiteNumber(item.quantidade, 1)));
  const valor_unitario_centavos = Math.max(0, Math.round(finiteNumber(item.valor_unitario_centavos)));
  return {
    ...newRecord(companyId, item),
    comanda_id,
    produto_id: item.produto_id || null,
    descricao: item.descricao || 'Item avulso',
    quantidade,
    valor_unitario_centavos,
    total_centavos: quantidade * valor_unitario_centavos,
    observacoes: item.observacoes ?? null,
    brinde: Boolean(item.brinde),
    ...(item.componentes?.length ? { componentes: item.componentes } : {}),
    ...(item.peso_kg ? { peso_kg: item.peso_kg } : {}),
    status: item.status || 'pendente',
    lancado_por_nome: getSessionIdentity().user?.nome ?? null,
  };
}

type NewItem = ReturnType<typeof newItem>;

/** What the comanda had of the same products. The sale of gifts is no question of stock. */
function orderedBefore(itens: readonly OfflineRow[], added: readonly NewItem[]): OfflineRow[] {
  const isSameProduct = (item: OfflineRow) => added.some(({ produto_id }) => sameId(item.produto_id, produto_id));
  const isAddedNow = (item: OfflineRow) => added.some(({ id }) => sameId(item.id, id));
  return itens.filter((item) => isSameProduct(item) && !isAddedNow(item) && !isSet(item.brinde) && !isDeleted(item));
}
