import { type AxiosResponse, isAxiosError } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { queryClient } from '../query-client.ts';
import { isOfflineSession } from '../session/session.ts';
import { type ChangeBatch, collectComandaItemBatch } from './comanda-item-batch.ts';
import { listCredibleChanges } from './credible-times.ts';
import { keepReplayedChange } from './keep-replayed-change.ts';
import { tellOverdrawnCredit } from './overdrawn-credit.ts';
import { LONGEST_REPLAY, type QueuedChange } from './queued-change.ts';
import { OUTDATED_EDIT } from './quote-states.ts';
import { countRefused, isFinalRefusal, isRefused, noteFailure, noteSent, tellRefusals } from './refused-changes.ts';
import { buildReplayRequest, type ReplayRequest } from './replay-request.ts';
import { endRetries, LONGEST_PAUSE_MS, PAUSE_WITH_CHANGES_MS, retrySync, warmUpSoon } from './sync-later.ts';
import { replayRuleOf } from './sync-replay-table.ts';
import { beginSyncRun, type SyncRun, sharedRun } from './sync-run.ts';
import { hasWaitingChanges, noteQueueChange } from './waiting-changes.ts';

export interface SyncReplayResult {
  /** Changes found in the queue. */
  processed: number;
  synced: number;
  failed: number;
}

/** Sends the open company's changes made without a connection to the server, oldest first. Calls during a run get that run. */
export const replaySyncQueue = sharedRun(async (): Promise<SyncReplayResult> => {
  const bridge = getDesktopBridge();
  const run = beginSyncRun();
  if (!bridge || isOfflineSession() || !run.usuarioId || !run.companyId) return { processed: 0, synced: 0, failed: 0 };

  const { queueIds, mayGoBetter, ...result } = await replayCompany(bridge, run);
  const isWaiting = await hasWaitingChanges();
  if (isWaiting) retrySync(PAUSE_WITH_CHANGES_MS);
  else if (mayGoBetter) retrySync(LONGEST_PAUSE_MS);
  // Lists that were read meanwhile show the station's own numbers.
  if (result.synced > 0 && !isWaiting) void queryClient.invalidateQueries();
  tellRefusals(queueIds);
  return result;
});

const LONGEST_REQUEST_MS = 120_000;

interface CompanyReplay extends SyncReplayResult {
  queueIds: string[];
  /** Some failures may pass by themselves. */
  mayGoBetter: boolean;
}

const underWay = new Map<string, Promise<unknown>>();

/** Sends a company's changes, open or not. Whoever opens it meanwhile doesn't send what is on its way already. */
export function replayCompany(bridge: TolvarinBridge, run: SyncRun): Promise<CompanyReplay> {
  const before = underWay.get(run.companyId) ?? Promise.resolve();
  const replay = before.catch(() => undefined).then(() => sendChanges(bridge, run));
  underWay.set(run.companyId, replay);
  return replay;
}

async function sendChanges(bridge: TolvarinBridge, run: SyncRun): Promise<CompanyReplay> {
  const changes = await listCredibleChanges(bridge, run, LONGEST_REPLAY + countRefused());
  const result: SyncReplayResult = { processed: changes.length, synced: 0, failed: 0 };
  /** Records that the server didn't get. */
  const failed = new Set<string>();
  const unheard = new Set<string>();
  const sent: QueuedChange[] = [];
  let isShiftUnheard = false;
  let mayGoBetter = false;
  for (let position = 0; position < changes.length; ) {
    const batch = collectComandaItemBatch(changes, position);
    position += batch.length;
    // The register opens and closes between the same changes as it did here, or money would count in another shift.
    if (isShiftUnheard || (unheard.size > 0 && changesShift(batch[0]))) break;
    // A later change of the same record must not overtake one that the server may still take.
    if (batch.flatMap(namedIds).some((id) => unheard.has(id))) {
      for (const id of batch.flatMap(namedIds)) unheard.add(id);
      continue;
    }

    try {
      const request = await buildReplayRequest(bridge, run.companyId, batch);
      if (!run.goesOn()) break;
      const answer = await send(run.companyId, request, {
        mayBeGone: !batch.some((change) => buildsOn(change, failed)),
      });
      await warmUpSoon(run.companyId);
      await keepReplayedChange(bridge, run, batch, answer);
      for (const { id } of batch) noteSent(id);
      result.synced += batch.length;
      sent.push(...batch);
    } catch (error) {
      const errorMessage = failureMessage(error, batch);
      for (const change of batch) {
        const isMadeHere = failed.has(change.referencia_id);
        if (replayRuleOf(change.tipo).method === 'post') failed.add(change.referencia_id);
        noteFailure(change.id, error, errorMessage);
        if (!isRefused(change.id)) for (const id of namedIds(change)) unheard.add(id);
        const isSetAside =
          !isMadeHere && isRefused(change.id) && !isForbidden(error) && replayRuleOf(change.tipo).isSetAside;
        await bridge.markOfflineSyncError({ queueId: change.id, errorMessage, isSetAside });
        if (isSetAside) await warmUpSoon(run.companyId);
      }
      isShiftUnheard = changesShift(batch[0]) && !isRefused(batch[0].id);
      result.failed += batch.length;
      mayGoBetter ||= !isFinalRefusal(error);
    }
  }

  noteQueueChange();
  if (result.synced > 0) endRetries();
  void tellOverdrawnCredit(run.companyId, sent);
  return { ...result, mayGoBetter, queueIds: changes.map(({ id }) => id) };
}

/** Another login may send it. */
function isForbidden(error: unknown): boolean {
  return isAxiosError(error) && error.response?.status === 403;
}

function changesShift({ tipo }: QueuedChange): boolean {
  return ['caixa_abertura', 'caixa_fechamento', 'caixa_continuar'].includes(tipo);
}

/** The record that a change concerns or makes, and those that must exist, or be up to date, before it. */
function namedIds({ referencia_id, payload }: QueuedChange): string[] {
  const named = JSON.stringify(payload).matchAll(recordIds);
  return [referencia_id, ...Array.from(named, ([, id]) => id ?? '')];
}

const recordIds =
  /"(?:offline_id|comandaId|vendaId|clienteId|(?:cliente|produto|orcamento|mesa|nova_mesa)_id)":"([^"]+)"/g;

function buildsOn({ referencia_id, payload }: QueuedChange, records: Set<string>): boolean {
  return records.has(referencia_id) || records.has(String(payload.comandaId));
}

/** `mayBeGone`: a record to delete that the server doesn't know was deleted before, unless its creation is still to come. */
function send(
  companyId: string,
  request: ReplayRequest,
  { mayBeGone }: { mayBeGone: boolean },
): Promise<AxiosResponse> {
  const isDeleted = (status: number) => status === 404 && request.method === 'delete' && mayBeGone;
  return apiClient.request({
    ...request,
    headers: { 'x-bypass-offline': '1', 'x-company-id': companyId },
    validateStatus: (status) => (status >= 200 && status < 300) || isDeleted(status),
    timeout: LONGEST_REQUEST_MS,
    __unmirrored: true,
  });
}

function failureMessage(error: unknown, batch: ChangeBatch): string {
  const refusal = isAxiosError(error) ? error.response?.data : undefined;
  // The server's own words are for a form that is still open. An unanswered repetition goes on being one.
  const isRepeated = batch[0].ultimo_erro === OUTDATED_EDIT && !isFinalRefusal(error);
  if (refusal?.erro === 'EDICAO_DESATUALIZADA' || isRepeated) return OUTDATED_EDIT;
  const message = refusal?.detalhe || refusal?.mensagem || (error as Error).message;
  return message || `Falha ao sincronizar ${batch.length > 1 ? 'pedido' : 'evento'} offline.`;
}
