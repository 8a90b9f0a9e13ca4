import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { finiteNumber } from '../numbers.ts';
import { findById, idText, sameId } from '../offline/local-rows.ts';
import { listQueuedChanges, type QueuedChange, WHOLE_QUEUE } from './queued-change.ts';
import { lateOrdersKey } from './sync-markers.ts';
import type { SyncRun } from './sync-run.ts';
import { type CompanyNews, uncheckedNews } from './unchecked-news.ts';

/** What was ordered here on a comanda that others had closed or cancelled by the time the server heard of it. */
export interface LateOrder extends CompanyNews {
  /** Of the open comanda. */
  id: string;
  numero: string;
  totalCentavos: number;
  numeroFechada: string;
}

const orders = uncheckedNews<LateOrder>(lateOrdersKey);

export const { list: listLateOrders, markChecked: markLateOrderChecked, subscribe: subscribeLateOrders } = orders;

/** By the answer to an order, whose lines each name their comanda. One that tells no more than its id says too little. */
export async function tellLateOrder(
  bridge: TolvarinBridge,
  run: SyncRun,
  { tipo, payload: { comandaId } }: QueuedChange,
  answer: OrderAnswer | undefined,
): Promise<void> {
  if (tipo !== 'comanda_item_adicionar') return;
  const named = (answer?.itens ?? [answer]).map((line) => line?.comanda);
  // The last line's comanda has them all.
  const open = named.findLast((comanda) => comanda?.id && comanda.numero && !sameId(comanda.id, comandaId));
  if (open?.total_centavos === undefined || (await isClosedHere(bridge, run, comandaId))) return;

  const ordered = await bridge.readOfflineTables({ table: 'comandas', where: { id: [comandaId] } });
  await orders.tell(bridge, run, {
    id: idText(open.id),
    numero: idText(open.numero),
    totalCentavos: finiteNumber(open.total_centavos),
    numeroFechada: idText(findById(ordered, comandaId)?.numero),
  });
}

/** The closing that still waits bills the order, too. */
async function isClosedHere(bridge: TolvarinBridge, run: SyncRun, comandaId: unknown): Promise<boolean> {
  const queued = await listQueuedChanges(bridge, run, WHOLE_QUEUE);
  return queued.some(({ tipo, payload }) => tipo === 'comanda_fechar' && sameId(payload.comandaId, comandaId));
}

interface OrderAnswer {
  comanda?: { id?: unknown; numero?: unknown; total_centavos?: unknown };
  /** Of an order with several lines. */
  itens?: readonly (Pick<OrderAnswer, 'comanda'> | undefined)[];
}
