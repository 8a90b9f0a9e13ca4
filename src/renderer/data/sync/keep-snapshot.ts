import { writeInTurn } from '../offline/write-chain.ts';
import { hasWaitingChanges } from './waiting-changes.ts';
import { watchForChanges } from './writes-under-way.ts';

/** In a shop that never pauses for as long as the download takes, no copy is ever current; an old one is better than none. */
const MOST_TRIES = 8;
const LONGEST_TRYING_MS = 10_000;

/** A sale waits no longer than this for a copy that is being saved. */
const LONGEST_TURN_MS = 300;

/**
 * Fetches the server's copy of some tables and saves it, unless that would undo something: a copy that a write has overtaken on
 * its way is fetched again, and while changes wait in the queue the local tables know better than the server.
 */
export async function keepSnapshot<Snapshot>(
  fetchSnapshot: () => Promise<Snapshot>,
  save: (snapshot: Snapshot) => Promise<void>,
): Promise<void> {
  const givesUpAt = Date.now() + LONGEST_TRYING_MS;
  for (let tries = 1; ; tries++) {
    const isOvertaken = await watchForChanges();
    await stopForWaitingChanges();
    const snapshot = await fetchSnapshot();
    const isLastTry = () => tries >= MOST_TRIES || Date.now() >= givesUpAt;

    const turn = await writeInTurn(async () => {
      await stopForWaitingChanges();
      if (isOvertaken() && !isLastTry()) return undefined;
      const saving = save(snapshot);
      const pause = new Promise<false>((resolve) => setTimeout(resolve, LONGEST_TURN_MS, false));
      return { saving, wasAlone: await Promise.race([saving.then(() => true), pause]) };
    });
    if (!turn) continue;
    await turn.saving;
    if (turn.wasAlone || !isOvertaken() || isLastTry()) return;
  }
}

async function stopForWaitingChanges(): Promise<void> {
  if (await hasWaitingChanges()) throw new Error('A sincronização parou: há alterações que ainda não foram enviadas.');
}
