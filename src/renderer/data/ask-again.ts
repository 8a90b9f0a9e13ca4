import { mayHaveBeenTaken } from './api-error.ts';
import { isServerRefusal } from './network-failure.ts';
import { isOfflineMode } from './offline-mode.ts';

const PAUSE_MS = 1000;

/**
 * For a write that carries its `offline_id` and empties or closes what it was made for: after a lost answer it is sent once more,
 * so that the user hears what became of it. Not while the server is known to be gone: they would wait for a second silence.
 */
export async function askAgain<Answer>(write: () => Promise<Answer>): Promise<Answer> {
  try {
    return await write();
  } catch (error) {
    if (!mayHaveBeenTaken(error) || isOfflineMode()) throw error;
    await new Promise((resume) => setTimeout(resume, PAUSE_MS));
    return write().catch((later) => {
      // What the station refuses by itself by then tells nothing of the first try.
      throw isServerRefusal(later) ? later : error;
    });
  }
}
