import type { Page } from '@playwright/test';

/** Times are taken inside the page, so that they hold nothing of the way from a script to the browser. */
export interface Stopwatch {
  /** Of what was awaited last, in milliseconds. */
  time: Promise<number>;
  /** Sets `time`: from the last key or click until so many elements of a kind are drawn. */
  awaitShown(selector: string, count: number): void;
  firstFrameWhere(isShown: () => boolean): Promise<void>;
  /** The longest time for which page or host would have left a key waiting. */
  longestStall(during: number): Promise<number>;
}

declare const stopwatch: Stopwatch;

/** From the last key or click of `act` until the page has drawn `count` elements that match a CSS selector. */
export async function timeUntilShown(
  page: Page,
  { selector, count = 1 }: { selector: string; count?: number },
  act: () => Promise<unknown>,
): Promise<number> {
  await page.evaluate((awaited) => stopwatch.awaitShown(awaited.selector, awaited.count), { selector, count });
  await act();
  return page.evaluate(() => stopwatch.time);
}

const ROW = 'main tbody tr';

/** Until the page's table has drawn a row that wasn't there before. */
export async function timeOtherRows(page: Page, act: () => Promise<unknown>): Promise<number> {
  await page.locator(ROW).evaluateAll((rows) => {
    for (const row of rows) row.setAttribute('data-seen', '');
  });
  return timeUntilShown(page, { selector: `${ROW}:not([data-seen])` }, act);
}

export function longestStall(page: Page, during: number): Promise<number> {
  return page.evaluate((time) => stopwatch.longestStall(time), during);
}

/** Into the page that is shown, and into those that are loaded after it. */
export async function installStopwatch(page: Page): Promise<void> {
  // tsx names the functions that it compiles with a helper, which the page lacks.
  const script = `globalThis.__name = (named) => named; (${startStopwatch})()`;
  await page.addInitScript(script);
  await page.evaluate(script);
}

/** Runs in the page. */
function startStopwatch(): void {
  let actedAt = 0;
  for (const type of ['keydown', 'click']) {
    window.addEventListener(type, ({ timeStamp }) => (actedAt = timeStamp), { capture: true });
  }
  performance.setResourceTimingBufferSize(10_000);
  const drawnAt = () => new Promise<number>((resolve) => setTimeout(() => resolve(performance.now())));

  const watch: Stopwatch = {
    time: Promise.resolve(0),
    awaitShown(selector, count) {
      watch.time = watch
        .firstFrameWhere(() => document.querySelectorAll(selector).length >= count)
        .then(async () => (await drawnAt()) - actedAt);
    },
    firstFrameWhere: (isShown) =>
      new Promise((resolve, reject) => {
        const look = () => (isShown() ? resolve() : requestAnimationFrame(look));
        requestAnimationFrame(look);
        setTimeout(() => reject(new Error('A tela não chegou ao esperado em 10 s.')), 10_000);
      }),
    async longestStall(during) {
      let longest = 0;
      for (const end = performance.now() + during; performance.now() < end; ) {
        const askedAt = performance.now();
        await globalThis.tolvarinDesktop?.getAppInfo();
        longest = Math.max(longest, (await drawnAt()) - askedAt);
      }
      return longest;
    },
  };
  Object.assign(globalThis, { stopwatch: watch });
}
