import type { Page } from '@playwright/test';
import { startDeliveryShop } from './frame/delivery-shop.ts';
import { heading, limits, report } from './frame/report.ts';
import { openStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long the counter waits on the delivery panel, on an evening with 300 orders.
const ORDERS = 300;
const ROUNDS = 5;
const PANEL_MS = 1000;
const TWO_REFRESHES_MS = 11_000;
const CARDS = 'section[aria-label="Pedidos"] li button';

const page = await openStation(await startDeliveryShop(ORDERS), 'browser');
const menu = page.getByRole('link', { name: /^Delivery/ });
heading(`Painel com ${ORDERS} pedidos`);

const openings: number[] = [];
while (openings.length < ROUNDS) {
  openings.push(await timeUntilShown(page, { selector: CARDS }, () => menu.click()));
  await page.getByRole('link', { name: 'Voltar' }).click();
  await menu.waitFor();
  // Nothing stays from an earlier reading.
  await page.reload();
}
report('Do menu aos pedidos', openings, PANEL_MS);

await menu.click();
await page.locator(CARDS).first().waitFor();
const choices: number[] = [];
for (let place = ORDERS - 1; choices.length < ROUNDS; place--) {
  const details = { selector: `section[aria-label="Pedido #${place}"]` };
  const card = page.getByRole('button', { name: new RegExp(`^#${place}\\b`) });
  choices.push(await timeUntilShown(page, details, () => card.click()));
}
report('De um pedido aos detalhes dele', choices, limits.key);

const tabs: number[] = [];
for (const [value, name] of [
  ['novo', 'Novos'],
  ['aceito', 'Aceitos'],
  ['entregue', 'Entregues'],
  ['todos', 'Todos'],
] as const) {
  const chosen = { selector: `[role=radio][value=${value}][aria-checked=true]` };
  tabs.push(await timeUntilShown(page, chosen, () => page.getByRole('radio', { name }).click()));
}
report('De uma aba à lista dela', tabs, limits.key);
report('Mudanças na lista em duas atualizações sem novidade', [await countChanges(page)], 0, '');

await page.getByRole('button', { name: 'Novo pedido' }).click();
await page.getByLabel('Buscar produto').focus();
const letters: number[] = [];
let typed = '';
for (const letter of 'arroz') {
  typed += letter;
  const shown = { selector: `input[value="${typed}"]` };
  letters.push(await timeUntilShown(page, shown, () => page.keyboard.press(letter)));
}
report('Uma letra na busca do pedido manual', letters, limits.key);

/** Of the cards, where the list stands and what has the focus. */
function countChanges(page: Page): Promise<number> {
  return page.locator('section[aria-label="Pedidos"] [data-page-scroll]').evaluate(async (list, during) => {
    list.scrollTo({ top: 2000 });
    list.querySelector('button')?.focus({ preventScroll: true });
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const [top, focused] = [list.scrollTop, document.activeElement];
    let changes = 0;
    const observer = new MutationObserver((seen) => {
      changes += seen.length;
    });
    observer.observe(list, { subtree: true, childList: true, characterData: true, attributes: true });
    await new Promise((resolve) => setTimeout(resolve, during));
    observer.disconnect();
    return changes + Number(list.scrollTop !== top) + Number(document.activeElement !== focused);
  }, TWO_REFRESHES_MS);
}
