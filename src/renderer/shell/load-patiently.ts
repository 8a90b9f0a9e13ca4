import { reloadAfterRelease } from './routing/reload-after-release.ts';

const PAUSE_MS = 2000;

/**
 * On a bad line a script may need several tries; the page and what was typed stay meanwhile. Until late in 2026, Chrome didn't ask
 * again for a script that had failed, except in a new page: with `mayReload`, a second failure loads one.
 */
export async function loadPatiently<Script>(load: () => Promise<Script>, { mayReload = false } = {}): Promise<Script> {
  for (let failures = 1; ; failures++) {
    try {
      return await load();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      if (mayReload && failures > 1) await reloadAfterRelease().catch(() => undefined);
    }
  }
}
