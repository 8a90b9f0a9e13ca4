const KEY = 'tela_recarregada_em';
const PAUSE_MS = 60_000;
const LONGEST_WAIT_MS = 10_000;

/**
 * For a page that lacks a file: a release has replaced the files that it knows. It is loaded anew, unless that was done a moment
 * ago in vain, or the server is away and the browser's own error page would take its place.
 */
export async function reloadAfterRelease(): Promise<void> {
  if (Math.abs(Date.now() - Number(sessionStorage.getItem(KEY))) < PAUSE_MS) return;
  const page = location.href;
  const answer = await fetch(page, {
    headers: { accept: 'text/html' },
    cache: 'no-store',
    signal: AbortSignal.timeout(LONGEST_WAIT_MS),
  });
  if (!answer.ok || location.href !== page) return;
  sessionStorage.setItem(KEY, String(Date.now()));
  location.reload();
}
