import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { getCompanyId, getSessionIdentity } from '../session/session.ts';
import { listQueuedChanges } from './queued-change.ts';
import { countRefused, isRefused } from './refused-changes.ts';

/** Every request asks, and none should wait for the host because of that. */
let known: { bridge: TolvarinBridge; owner: string; answer: Promise<boolean> } | undefined;

/** Whether the queue holds changes of the open company that the server hasn't refused. Nothing may overtake them. */
export async function hasWaitingChanges(): Promise<boolean> {
  const bridge = getDesktopBridge();
  const owner = { usuarioId: getSessionIdentity().usuarioId, companyId: getCompanyId() };
  if (!bridge || !owner.usuarioId || !owner.companyId) return false;

  if (known?.bridge !== bridge || known.owner !== JSON.stringify(owner)) {
    const answer = listQueuedChanges(bridge, owner, countRefused() + 1).then(
      (changes) => changes.some(({ id }) => !isRefused(id)),
      // A broken local database must not keep the station from the server too.
      () => false,
    );
    known = { bridge, owner: JSON.stringify(owner), answer };
  }
  return known.answer;
}

/** All that the queue holds of the open company, refused or not. */
export async function countUnsentChanges(): Promise<number> {
  const bridge = getDesktopBridge();
  const owner = { usuarioId: getSessionIdentity().usuarioId, companyId: getCompanyId() };
  if (!bridge) return 0;
  const lists = [false, true].map((isSetAside) =>
    listQueuedChanges(bridge, owner, Number.MAX_SAFE_INTEGER, { isSetAside }),
  );
  return (await Promise.all(lists)).flat().length;
}

/** For whoever has queued, sent or given up a change. */
export function noteQueueChange(): void {
  known = undefined;
}
