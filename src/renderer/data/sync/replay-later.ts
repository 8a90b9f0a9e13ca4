import { connections } from '../client-connections.ts';

/** Long enough for the server to be back after the failure of a single request. */
const REPLAY_DELAY_MS = 15_000;

/** The server counts as reachable after one lost request, so nothing else would send the queue today. */
export function replayLater(): void {
  setTimeout(() => connections.replaySyncQueue?.().catch(() => undefined), REPLAY_DELAY_MS);
}
