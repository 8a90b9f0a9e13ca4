import { barLine } from '../../testing/browser/bar-orders.ts';
import { startBusyBar } from './frame/busy-bar.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long the cook waits for a card to move, with 200 open units on as many cards.
const UNITS = 200;
const ROUNDS = 10;
const STARTED = 'section[aria-label="Preparando"] article';

const bar = await startBusyBar();
await bar.owner('POST', '/itens-preparo/finalizar-todos');
const { id } = (await bar.owner('POST', '/comandas', { cliente_nome: 'Festa' })).body;
for (let unit = 0; unit < UNITS; unit++) {
  await bar.owner('POST', `/comandas/${id}/itens/lote`, { itens: [barLine('Espeto de Carne')] });
}

await measureAtStation(bar, async (page) => {
  const open = () => page.getByRole('link', { name: /^Cozinha/ }).click();
  report('Abrir o quadro', [await timeUntilShown(page, { selector: 'main section article' }, open)]);
  await page.getByText(`${UNITS} em aberto`).waitFor();

  const start = () => page.getByRole('button', { name: 'Iniciar' }).first().click();
  const times: number[] = [];
  while (times.length < ROUNDS) {
    const count = (await page.locator(STARTED).count()) + 1;
    times.push(await timeUntilShown(page, { selector: STARTED, count }, start));
  }
  report('Um toque move o card, 200 unidades', times, limits.screen);
  await page.getByRole('link', { name: 'Voltar' }).click();
});
