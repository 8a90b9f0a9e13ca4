import { addToOrder, button, openTable, pickProduct, sendButton } from '../../testing/browser/ordering.ts';
import { startBusyBar } from './frame/busy-bar.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a waiter waits until an order stands on its comanda.
const ROUNDS = 8;
const LINE = 'ul[aria-label="Itens da comanda"] > li';

await measureAtStation(await startBusyBar(), async (page) => {
  await page.getByRole('link', { name: 'Comandas', includeHidden: true }).dispatchEvent('click');
  await openTable(page, 'Salão 3');
  await button(page, 'Abrir comanda').first().click();
  await page.locator(LINE).first().waitFor();
  const times: number[] = [];
  while (times.length < ROUNDS) {
    await button(page, 'Adicionar Produto').click();
    await pickProduct(page, 'Chope 300 ml');
    await addToOrder(page);
    const oneMore = { selector: LINE, count: (await page.locator(LINE).count()) + 1 };
    times.push(await timeUntilShown(page, oneMore, () => sendButton(page).click()));
  }
  report('Do envio do pedido à linha na comanda', times, limits.screen);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
});
