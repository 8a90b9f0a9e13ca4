import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { Mesa, MesaPayload } from '../../../comandas/comanda-record.ts';
import { finiteNumber } from '../../numbers.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { findById, idText, isDeleted } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readMesas, readOpenComandas } from './comandas-snapshot.ts';
import { countOpenComandasOnTable } from './mesas-occupancy.ts';

export const listarMesasOffline: OfflineHandler<OfflineParams, Mesa[]> = async (bridge, companyId) => {
  const [mesas, comandas] = await Promise.all([readMesas(bridge, companyId), readOpenComandas(bridge, companyId)]);
  return mesas
    .filter((mesa) => !isDeleted(mesa))
    .toSorted((a, b) => finiteNumber(a.numero) - finiteNumber(b.numero))
    .map((mesa) => mesaView(mesa, countOpenComandasOnTable(comandas, mesa.id)));
};

export const criarMesaOffline: OfflineHandler<Partial<MesaPayload> & OfflineBody, Mesa> = async (
  bridge,
  companyId,
  body,
) => {
  const record = newRecord(companyId, body);
  if (!record.usuario_id) throw new Error('Usuario offline nao encontrado.');
  const numero = idText(body.numero).trim();
  if (!numero) throw new Error('Numero da mesa e obrigatorio.');
  const mesas = await readMesas(bridge, companyId);
  if (mesas.some((mesa) => idText(mesa.numero) === numero && !isDeleted(mesa))) {
    throw new Error('Ja existe uma mesa com este numero.');
  }

  const mesa = {
    ...record,
    numero,
    nome: body.nome ?? null,
    capacidade: finiteNumber(body.capacidade, 4),
    status: 'livre',
    ativo: true,
    excluido: false,
  };
  await saveMesa(bridge, companyId, mesa, { tipo: 'comanda_mesa_criar', payload: mesa });
  return mesaView(mesa, 0);
};

export const editarMesaOffline: OfflineHandler<Partial<MesaPayload & { ativo: boolean }>, OfflineRow> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const mesas = await readMesas(bridge, companyId);
  const stored = findMesa(mesas, pathId(path, 2));
  const mesa = {
    ...stored,
    numero: body.numero ?? stored.numero,
    nome: body.nome ?? stored.nome,
    capacidade: body.capacidade ?? stored.capacidade,
    status: body.status ?? stored.status,
    ativo: body.ativo ?? stored.ativo,
    atualizado_em: new Date().toISOString(),
  };
  await saveMesa(bridge, companyId, mesa, { tipo: 'comanda_mesa_editar', payload: { ...body, id: stored.id } });
  return mesa;
};

/** The server checks the owner's password once it hears of the deletion. */
export const excluirMesaOffline: OfflineHandler<{ senha_proprietario?: string }, { mensagem: string }> = async (
  bridge,
  companyId,
  { senha_proprietario },
  path,
) => {
  const id = pathId(path, 2);
  const [mesas, comandas] = await Promise.all([readMesas(bridge, companyId), readOpenComandas(bridge, companyId)]);
  if (countOpenComandasOnTable(comandas, id) > 0) {
    throw new Error('Nao e possivel excluir mesa com comandas abertas.');
  }

  const mesa = { ...findMesa(mesas, id), excluido: true, atualizado_em: new Date().toISOString() };
  await saveMesa(bridge, companyId, mesa, { tipo: 'comanda_mesa_excluir', payload: { id, senha_proprietario } });
  return { mensagem: 'Mesa excluida offline.' };
};

export function findMesa(mesas: readonly OfflineRow[], id: unknown): OfflineRow {
  const mesa = findById(mesas, id);
  if (!mesa || isDeleted(mesa)) throw new Error('Mesa nao encontrada no cache local.');
  return mesa;
}

async function saveMesa(
  bridge: TolvarinBridge,
  companyId: string,
  mesa: OfflineRow,
  change: { tipo: ChangeKind; payload: object },
): Promise<void> {
  await saveOfflineChange(
    bridge,
    companyId,
    { mesas: [mesa] },
    { ...change, referenciaTabela: 'mesas', referenciaId: idText(mesa.id) },
  );
}

function mesaView(mesa: OfflineRow, comandas_abertas: number): Mesa {
  return { ...(mesa as unknown as Mesa), comandas_abertas };
}
