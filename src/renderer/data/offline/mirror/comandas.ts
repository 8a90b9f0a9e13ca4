import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { listQueuedChanges, WHOLE_QUEUE } from '../../sync/queued-change.ts';
import { refreshTableOccupancy } from '../comandas-mesas/mesas-occupancy.ts';
import { findById, idText, readTableSafe, sameId } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { redirectedUnits, stoppedUnits } from '../preparo/preparation-items.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';

/** A comanda that was read. Its screen asks every few seconds, also before the server has heard of what was changed here. */
export const mirrorComanda: AnswerMirror = async (answer) => {
  const { id, status, mesa_id } = answer.response;
  if (!id || (await hasUnsentChanges(answer))) return;
  const before = await readComanda(answer, id);
  await keepComanda(answer, answer.response);
  if (before?.status === status && idText(before?.mesa_id) === idText(mesa_id)) return;
  await refreshOccupancy(answer, [before?.mesa_id, mesa_id]);
};

/** More can be ordered again, although the bill is printed. */
export const mirrorComandaUnlocking: AnswerMirror = async ({ bridge, companyId, path }) => {
  const unlocked = { id: pathId(path), travada_em: null, travada_por_nome: null };
  await bridge.saveOfflineTables({ companyId, tables: { comandas: [unlocked] } });
};

/** Nothing of it will be made or billed. */
export const mirrorComandaCancel: AnswerMirror = async (answer) => {
  const { bridge, companyId, path } = answer;
  const comanda = await readComanda(answer, pathId(path));
  if (!comanda) return;
  const now = new Date().toISOString();
  const cancelled = { ...comanda, status: 'cancelada', data_fechamento: now, atualizado_em: now };
  const itens_preparo = await stoppedUnits(bridge, companyId, { comanda_id: [comanda.id] });
  await bridge.saveOfflineTables({ companyId, tables: { comandas: [cancelled], itens_preparo } });
  await refreshOccupancy(answer, [comanda.mesa_id]);
};

export const mirrorComandaOpening: AnswerMirror = async (answer) => {
  await keepComanda(answer, answer.response);
  await refreshOccupancy(answer, [answer.response.mesa_id]);
};

export const mirrorComandaTableChange: AnswerMirror = async (answer) => {
  const { bridge, companyId, response, payload, path } = answer;
  const mesa_id = response.nova_mesa_id ?? response.mesa_id ?? payload.nova_mesa_id ?? payload.mesa_id;
  const comanda = await readComanda(answer, pathId(path));
  if (!mesa_id || !comanda) return;
  const moved = { ...comanda, mesa_id, atualizado_em: new Date().toISOString() };
  const mesa = findById(await readTableSafe(bridge, 'mesas', companyId, { id: [mesa_id] }), mesa_id);
  const destination = { comanda_id: idText(comanda.id), mesa_numero_snapshot: idText(mesa?.numero) || null };
  const itens_preparo = await redirectedUnits(bridge, companyId, destination);
  await bridge.saveOfflineTables({ companyId, tables: { comandas: [moved], itens_preparo } });
  await refreshOccupancy(answer, [comanda.mesa_id, mesa_id]);
};

/** The comanda with its items and its card. */
export async function keepComanda(answer: MirroredAnswer, { itens, ...comanda }: OfflineRow): Promise<void> {
  if (!comanda.id) return;
  const tables = {
    comandas: [comanda],
    itens_comanda: Array.isArray(itens) ? itens : [],
    cartoes_comanda: cardOf(comanda, answer),
  };
  await answer.bridge.saveOfflineTables({ companyId: answer.companyId, tables });
}

export async function readComanda({ bridge, companyId }: MirroredAnswer, id: unknown): Promise<OfflineRow | undefined> {
  return findById(await readTableSafe(bridge, 'comandas', companyId, { id: [id] }), id);
}

/** Whether these tables are taken, now that a comanda has come or gone. */
export async function refreshOccupancy({ bridge, companyId }: MirroredAnswer, mesaIds: unknown[]): Promise<void> {
  const ids = mesaIds.filter((id) => idText(id) !== '');
  if (ids.length === 0) return;
  const [mesas, comandas] = await Promise.all([
    readTableSafe(bridge, 'mesas', companyId, { id: ids }),
    readTableSafe(bridge, 'comandas', companyId, { mesa_id: ids, status: ['aberta'] }),
  ]);
  await bridge.saveOfflineTables({ companyId, tables: { mesas: refreshTableOccupancy(mesas, comandas, ids) } });
}

/** Whether anything was done here with the comanda that the server's present state would undo. */
async function hasUnsentChanges({ bridge, companyId, path }: MirroredAnswer): Promise<boolean> {
  const id = pathId(path);
  const { usuarioId } = getSessionIdentity();
  const changes = await listQueuedChanges(bridge, { usuarioId, companyId }, WHOLE_QUEUE);
  return changes.some(({ referencia_id, payload }) => sameId(referencia_id, id) || sameId(payload.comandaId, id));
}

/** The card that a comanda is on. At the opening a new one is known by the code that was read. */
function cardOf(comanda: OfflineRow, { companyId, payload }: MirroredAnswer): OfflineRow[] {
  const codigo_barras = comanda.cartao_codigo_barras || payload.cartao_codigo_barras || payload.cartao_codigo;
  if (!comanda.cartao_comanda_id || !codigo_barras) return [];
  const now = new Date().toISOString();
  const card = {
    id: comanda.cartao_comanda_id,
    numero: comanda.cartao_numero || payload.cartao_numero || codigo_barras,
    codigo_barras,
    token_publico: comanda.cartao_token_publico ?? null,
    usuario_id: comanda.usuario_id || getSessionIdentity().usuarioId || null,
    empresa_id: comanda.empresa_id || companyId,
    ativo: true,
    excluido: false,
    criado_em: comanda.criado_em ?? comanda.data_abertura ?? now,
    atualizado_em: comanda.atualizado_em ?? now,
  };
  return [card];
}
