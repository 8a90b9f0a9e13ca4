const PAUSE_MS = 2000;

/** On a bad line a script may need several tries; the page and what was typed stay meanwhile. */
export async function loadPatiently<Script>(load: () => Promise<Script>): Promise<Script> {
  for (;;) {
    try {
      return await load();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
  }
}
