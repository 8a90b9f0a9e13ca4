import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { pathSegment } from '../path-segment.ts';
import type { ChangeBatch } from './comanda-item-batch.ts';
import { aimDebtPayment } from './debt-payment-target.ts';
import { besideLatestPrinters } from './latest-printers.ts';
import type { QueuedChange } from './queued-change.ts';
import { ofLatestOwnState } from './quote-states.ts';
import { withServerIds } from './server-ids.ts';
import { type ChangeKind, type QueuedPayload, replayRuleOf, type SyncReplayRule } from './sync-replay-table.ts';

export interface ReplayRequest {
  method: SyncReplayRule['method'];
  url: string;
  data?: QueuedPayload;
}

/** The request that tells the server of a change, or of all the lines of an order. */
export async function buildReplayRequest(
  bridge: TolvarinBridge,
  companyId: string,
  batch: ChangeBatch,
): Promise<ReplayRequest> {
  return batch.length > 1 ? orderRequest(batch) : changeRequest(bridge, companyId, batch[0]);
}

async function changeRequest(bridge: TolvarinBridge, companyId: string, change: QueuedChange): Promise<ReplayRequest> {
  const rule = replayRuleOf(change.tipo);
  const renumbered = await withServerIds(bridge, change.payload, rule.stationIds);
  const payload = (await latestTerms[change.tipo]?.(companyId, renumbered, bridge, change)) ?? renumbered;
  const request = { method: rule.method, url: fillIn(rule.endpoint, payload) };
  const body = {
    ...(rule.buildBody?.(payload) ?? payload),
    ...(rule.tellsTime && timeOf(change)),
    ...authorOf(change),
  };
  if (rule.method === 'post') return { ...request, data: { ...body, ...originOf(change), ...timeOf(change) } };
  return rule.method === 'delete' && Object.keys(body).length === 0 ? request : { ...request, data: body };
}

/** What depends on how the server has the record by the time it hears of the change. */
const latestTerms: Partial<
  Record<
    ChangeKind,
    (companyId: string, payload: QueuedPayload, bridge: TolvarinBridge, change: QueuedChange) => Promise<QueuedPayload>
  >
> = {
  venda_abater: aimDebtPayment,
  empresa_impressao_editar: besideLatestPrinters,
  orcamento_editar: ofLatestOwnState,
};

function orderRequest(lines: ChangeBatch): ReplayRequest {
  const [first] = lines;
  const { lote_pedido_id } = first.payload;
  const itens = lines.map((line) => {
    const { comandaId: _, lote_pedido_id: __, ...item } = line.payload;
    return { ...item, ...originOf(line) };
  });
  return {
    method: 'post',
    url: fillIn('/comandas/{comandaId}/itens/lote', first.payload),
    data: { itens, lote_pedido_id, ...timeOf(first), ...authorOf(first) },
  };
}

/** By this id the server knows a change that comes again because its answer was lost. */
function originOf({ id, payload }: QueuedChange): QueuedPayload {
  return { offline_id: payload.offline_id ?? id };
}

/** When the change was made, which is not when the server hears of it. */
function timeOf({ criado_em }: QueuedChange): QueuedPayload {
  return { criado_em_offline: criado_em };
}

/** Who made the change, when another login may be the one that sends it. Older versions queued the author with the record alone. */
function authorOf({ criado_por, payload }: QueuedChange): QueuedPayload {
  const criado_por_offline = criado_por ?? payload.responsavel_criacao_id;
  return criado_por_offline ? { criado_por_offline } : {};
}

function fillIn(endpoint: string, payload: QueuedPayload): string {
  return endpoint.replace(/\{(\w+)\}/g, (_, field) => pathSegment(String(payload[field] ?? '')));
}
