import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { formatNumberBR } from '../numbers.ts';
import { findById, idText, readTableSafe } from '../offline/local-rows.ts';
import { getCompanyId, getSessionIdentity } from '../session/session.ts';
import { replayWholeQueue } from './desktop-sync.ts';
import { listQueuedChanges, type QueuedChange, WHOLE_QUEUE } from './queued-change.ts';
import { forgetRefusal, isRefused } from './refused-changes.ts';
import { noteQueueChange } from './waiting-changes.ts';

/** A change made without a connection that the server doesn't take. */
export interface RefusedChange {
  id: string;
  /** "Produto Arroz: edição". */
  title: string;
  reason: string;
  /** ISO. */
  madeAt: string;
  /** Money, sales and comandas can only be repeated. */
  mayBeDropped: boolean;
}

/** Those of the open company, oldest first. */
export async function listRefusedChanges(): Promise<RefusedChange[]> {
  const bridge = getDesktopBridge();
  const owner = { usuarioId: getSessionIdentity().usuarioId, companyId: getCompanyId() };
  if (!bridge || !owner.companyId) return [];
  const [setAside, queued] = await Promise.all([
    listQueuedChanges(bridge, owner, WHOLE_QUEUE, { isSetAside: true }),
    listQueuedChanges(bridge, owner, WHOLE_QUEUE),
  ]);
  const asListed = async (change: QueuedChange, mayBeDropped: boolean) => ({
    id: change.id,
    title: await titleOf(bridge, change),
    reason: change.ultimo_erro ?? '',
    madeAt: change.criado_em,
    mayBeDropped,
  });
  const refused = await Promise.all([
    ...setAside.map((change) => asListed(change, true)),
    ...queued.filter(({ id }) => isRefused(id)).map((change) => asListed(change, false)),
  ]);
  return refused.toSorted((a, b) => a.madeAt.localeCompare(b.madeAt));
}

/** Fails with the server's reason when it refuses the change again. */
export async function repeatRefusedChange({ id, mayBeDropped }: RefusedChange): Promise<void> {
  if (mayBeDropped) await getDesktopBridge()?.settleOfflineSyncItem({ queueId: id, isDropped: false });
  forgetRefusal(id);
  noteQueueChange();
  await replayWholeQueue();
  const left = (await listRefusedChanges()).find((change) => change.id === id);
  if (left) throw new Error(left.reason);
}

export async function dropRefusedChange({ id }: RefusedChange): Promise<void> {
  await getDesktopBridge()?.settleOfflineSyncItem({ queueId: id, isDropped: true });
}

async function titleOf(bridge: TolvarinBridge, { tipo, referencia_tabela, referencia_id, payload }: QueuedChange) {
  const subject = referencia_tabela === 'mesas' ? 'mesa' : (tipo.split('_')[0] ?? '');
  const [action = ''] = tipo.split('_').slice(-1);
  const rowOf = async (table: string, id: unknown) =>
    findById(await readTableSafe(bridge, table, null, { id: [id] }), id);
  const row = await rowOf(referencia_tabela, referencia_id);
  const named = row?.nome ?? payload.nome ?? row?.numero_venda ?? row?.numero ?? row?.descricao ?? payload.descricao;
  const name = referencia_tabela === 'itens_comanda' ? await dishName(idText(named)) : idText(named);
  return [[subjects[subject] ?? 'Alteração', name].filter(Boolean).join(' '), actions[action]]
    .filter(Boolean)
    .join(': ');

  /** Of a dish it matters how many somebody still has to charge, and on which comanda. */
  async function dishName(dish: string): Promise<string> {
    const comanda = await rowOf('comandas', payload.comandaId);
    const quantity = payload.quantidade ? formatNumberBR(idText(payload.quantidade)) : '';
    const dishes = [quantity, dish].filter(Boolean).join(' ');
    return [idText(comanda?.numero), dishes && `(${dishes})`].filter(Boolean).join(' ');
  }
}

const subjects: Record<string, string> = {
  venda: 'Venda',
  cliente: 'Cliente',
  produto: 'Produto',
  comanda: 'Comanda',
  mesa: 'Mesa',
  orcamento: 'Orçamento',
  preparo: 'Cozinha',
  caixa: 'Caixa',
  empresa: 'Dados da empresa',
};

const actions: Record<string, string> = {
  criar: 'cadastro',
  adicionar: 'pedido',
  editar: 'edição',
  excluir: 'exclusão',
  abater: 'pagamento',
  carregar: 'recarga de crédito',
  fechar: 'fechamento',
  abertura: 'abertura',
  fechamento: 'fechamento',
  entrada: 'entrada',
  saida: 'saída',
  mesa: 'troca de mesa',
  remover: 'retirada de item',
  atualizar: 'situação',
};
