import { bestCustomerName } from '../../server/demo/loja-grande/clientes.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { askedEdition, measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long it takes to find a customer and to see what they owe.
const SEARCH_DELAY = 300;
const PER_PAGE = 30;

await measureAtStation(await startLargeShop(), async (page) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });

  /** Until a card is drawn that wasn't there before. */
  async function timeUntilNewCards(act: () => Promise<unknown>) {
    await page.locator('main article').evaluateAll((cards) => {
      for (const card of cards) card.setAttribute('data-seen', '');
    });
    return timeUntilShown(page, { selector: 'main article:not([data-seen])' }, act);
  }

  await page.waitForLoadState('networkidle');
  const link = page.getByRole('link', { name: 'Clientes' });
  report('Do menu aos clientes', [await timeUntilNewCards(() => link.click())], limits.screen);
  // The cards below the first screen follow.
  await page
    .locator('main article')
    .nth(PER_PAGE - 1)
    .waitFor();

  const pages: number[] = [];
  for (let round = 0; round < 5; round++) {
    pages.push(await timeUntilNewCards(() => button('Ir para a próxima página').click()));
  }
  report('Próxima página', pages, limits.screen);

  // The desktop edition's host takes the downloads itself.
  if (askedEdition === 'browser') {
    const startedAt = performance.now();
    await Promise.all([page.waitForEvent('download'), button('Exportar').click()]);
    report('Exportar todos', [performance.now() - startedAt], 3000);
  }

  const filters: number[] = [];
  for (const name of ['Clientes Devedores', 'Com Crédito', 'Aniversariantes', 'Aniversariantes']) {
    filters.push(await timeUntilNewCards(() => button(name).click()));
  }
  report('Filtro', filters, limits.screen);

  const search = page.getByRole('searchbox');
  await search.fill(bestCustomerName.slice(0, -1));
  const found = await timeUntilNewCards(() => search.press(bestCustomerName.slice(-1)));
  report('Busca, após a pausa', [found - SEARCH_DELAY], limits.screen);

  const sums = { selector: '[aria-label="Em aberto"]' };
  report('Somas de 500 vendas', [await timeUntilShown(page, sums, () => button('Hist. Vendas').click())], 500);
  await page.getByRole('radio', { name: 'Recebidas' }).click();
  const oldest = page.getByRole('list', { name: 'Vendas' }).getByRole('button').last();
  const items = await timeUntilShown(page, { selector: '[aria-label="Itens"]' }, () => oldest.click());
  report('Itens da venda mais antiga', [items], limits.screen);

  await page.keyboard.press('Escape');
  await page.getByRole('link', { name: 'Produtos' }).click();
  await page.getByRole('heading', { name: 'Produtos', exact: true }).waitFor();
  // The round without the server must not find these pages in the cache.
  await page.reload();
  await link.waitFor();
});
