import { connections } from '../client-connections.ts';
import { lastSentChangeKey, writeConfigLocal } from './sync-markers.ts';

// The server counts as reachable after one lost request or a gateway's error, so no return of it would start the next sync.

const FIRST_PAUSE_MS = 1000;
const GROWTH = 1.4;

/** The longest pause while changes wait: they keep the station from the server. */
export const PAUSE_WITH_CHANGES_MS = 15_000;
export const LONGEST_PAUSE_MS = 300_000;

let retries = 0;
let planned: { timer: ReturnType<typeof setTimeout>; dueAt: number } | undefined;

/** Sends the queue and loads what the server made of it, in a moment. */
export function syncSoon(): void {
  planSync(FIRST_PAUSE_MS);
}

/** Then, if none comes earlier. */
export function syncBy(time: number): void {
  planSync(time - Date.now());
}

/** After a failure. Each pause is longer than the one before, until `endRetries`. */
export function retrySync(longestPauseMs: number): void {
  planSync(Math.min(FIRST_PAUSE_MS * GROWTH ** retries++, longestPauseMs));
}

export function endRetries(): void {
  retries = 0;
}

/** The server has changes that the local tables may lack: the next warm-up loads everything, and it comes in a moment. */
export async function warmUpSoon(companyId: string): Promise<void> {
  await writeConfigLocal(lastSentChangeKey(companyId), new Date().toISOString());
  syncSoon();
}

function planSync(pauseMs: number): void {
  const now = Date.now();
  if (planned && planned.dueAt > now && planned.dueAt <= now + pauseMs) return;
  clearTimeout(planned?.timer);
  const sync = () => {
    planned = undefined;
    void connections.catchUpWithServer?.();
  };
  planned = { timer: setTimeout(sync, pauseMs), dueAt: now + pauseMs };
}
