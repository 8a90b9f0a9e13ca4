import type { Page } from '@playwright/test';
import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation, openPath } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits for a tab of the company settings. The first round also loads each tab's code.
const ROUNDS = 3;

const shop = await startLargeShop();
await shop.owner('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' });

await measureAtStation(shop, async (page) => {
  await openPath(page, '/configuracoes/empresa');
  await page.getByRole('button', { name: 'Salvar dados' }).waitFor();
  const [first = '', ...others] = await page.getByRole('tab', { disabled: false }).allTextContents();

  const times = new Map([...others, first].map((label) => [label, [] as number[]]));
  for (let round = 0; round < ROUNDS; round++) {
    for (const [label, ofTab] of times) ofTab.push(await timeTab(page, label));
  }
  for (const [label, ofTab] of times) report(`Abrir a aba ${label}`, ofTab, limits.screen);
});

/** Until its pane holds something, and nothing in it loads any more. */
async function timeTab(page: Page, name: string): Promise<number> {
  const tab = page.getByRole('tab', { name, exact: true });
  const pane = `[id="${await tab.getAttribute('aria-controls')}"]`;
  // A tab opens when the mouse goes down, before the click from which the stopwatch counts; a key is timed exactly.
  return timeUntilShown(page, { selector: `${pane}:has(*):not(:has(.animate-spin, .animate-pulse))` }, () =>
    tab.press('Enter'),
  );
}
