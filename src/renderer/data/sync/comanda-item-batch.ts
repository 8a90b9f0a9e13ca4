import type { QueuedChange } from './queued-change.ts';

export type ChangeBatch = readonly [QueuedChange, ...QueuedChange[]];

/** The change at this position, with the lines of the same order that follow it: they reach the server in one request. */
export function collectComandaItemBatch(changes: readonly QueuedChange[], position: number): ChangeBatch {
  const order = orderOf(changes[position]);
  let end = position + 1;
  while (order && order === orderOf(changes[end])) end++;
  return changes.slice(position, end) as readonly QueuedChange[] as ChangeBatch;
}

function orderOf(change: QueuedChange | undefined): string | undefined {
  const { lote_pedido_id, comandaId } = change?.payload ?? {};
  return change?.tipo === 'comanda_item_adicionar' && lote_pedido_id ? `${lote_pedido_id} ${comandaId}` : undefined;
}
