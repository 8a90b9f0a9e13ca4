import type { HiddenPage } from '../../main/shell/desktop-shell.ts';

/** Waits until the page's pictures and fonts are there, but not for ever for a picture. */
export async function waitForSilentPrintReady(page: HiddenPage): Promise<void> {
  await page.run(untilReady, null).catch(() => {});
}

/** Runs inside the page. */
async function untilReady(): Promise<void> {
  const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));
  const pictures = [...document.images].map(
    (picture) =>
      picture.complete ||
      new Promise((done) => {
        picture.addEventListener('load', done);
        picture.addEventListener('error', done);
      }),
  );
  await (pictures.length === 0 ? pause(120) : Promise.race([Promise.all(pictures), pause(1500)]));
  await document.fonts?.ready.catch(() => {});
  await pause(120);
}
