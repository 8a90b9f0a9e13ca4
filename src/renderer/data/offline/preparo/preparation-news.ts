import type { PreparationItem, PreparationMessage } from '../../../comandas/preparo-record.ts';
import { getDesktopBridge } from '../../desktop-bridge.ts';
import { getCompanyId, getSessionIdentity, isOfflineSession } from '../../session/session.ts';
import { readFromServer } from '../../sync/read-from-server.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { idText, sameId } from '../local-rows.ts';
import { writeInTurn } from '../write-chain.ts';

const LONGEST_READ_MS = 15_000;

/** Items that came since the last save: finishing all of a day's orders tells of hundreds, one by one. */
let arrived: PreparationItem[] = [];

/**
 * Keeps what the server tells of the kitchen's work, so that its board goes on without a connection. An order's message names its
 * lines alone, so its items are read; without a message, all that may have been missed is.
 */
export async function keepPreparationNews(message?: PreparationMessage): Promise<void> {
  if (isOfflineSession()) return;
  const lists = message
    ? await itemsOf(message)
    : [await readItems('board=true'), await readItems('historico=true&dias=1')];
  await keepItems(lists.flat());
}

async function itemsOf(message: PreparationMessage): Promise<PreparationItem[]> {
  if (message.type !== 'novo_lote_preparo') return message.dados ? [message.dados] : [];
  const { comanda_id } = message.dados ?? {};
  return readItems(comanda_id ? String(new URLSearchParams({ comanda_id })) : 'board=true');
}

function readItems(filter: string): Promise<PreparationItem[]> {
  return readFromServer<PreparationItem[]>(getCompanyId(), `/itens-preparo?${filter}`, LONGEST_READ_MS);
}

async function keepItems(items: readonly PreparationItem[]): Promise<void> {
  const isFirst = arrived.length === 0;
  arrived.push(...items);
  if (isFirst && arrived.length > 0) await writeInTurn(saveArrived);
}

async function saveArrived(): Promise<void> {
  const companyId = getCompanyId();
  const items = arrived.filter(({ empresa_id }) => sameId(empresa_id, companyId));
  arrived = [];
  const bridge = getDesktopBridge();
  if (!bridge || items.length === 0) return;

  const { usuarioId: userId } = getSessionIdentity();
  const changes = await bridge.listPendingSyncQueue({ tipos, userId, companyId, limit: 10_000 });
  const changedHere = new Set(changes.map(({ referencia_id }) => referencia_id));
  const isNews = ({ id, comanda_item_id }: PreparationItem) =>
    !changedHere.has(id) && !changedHere.has(idText(comanda_item_id));
  await bridge.saveOfflineTables({ companyId, tables: { itens_preparo: items.filter(isNews) } });
}

/** What was done here with a unit, or with the comanda's line that it belongs to. */
const tipos: ChangeKind[] = [
  'preparo_item_criar',
  'preparo_item_editar',
  'preparo_status_atualizar',
  'preparo_item_excluir',
  'comanda_item_editar',
  'comanda_item_remover',
];
