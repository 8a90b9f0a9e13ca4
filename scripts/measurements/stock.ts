import { expect } from '@playwright/test';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { report } from './frame/report.ts';
import { measureWithServer } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits for the longest stock history and for the valuation.
const ROUNDS = 5;

const shop = await startLargeShop();
const { nome, count } = await bestSeller();

await measureWithServer(shop, async (page) => {
  const valuations: number[] = [];
  const openings: number[] = [];
  const filters: number[] = [];
  const link = (name: string) => page.getByRole('link', { name }).click();
  valuations.push(await timeUntilShown(page, { selector: '.recharts-bar-rectangle' }, () => link('Patrimônio')));

  await link('Produtos');
  await page.getByRole('searchbox').fill(nome);
  while (openings.length < ROUNDS) {
    await page.getByRole('button', { name: `Mais ações de ${nome}`, exact: true }).click();
    const open = () => page.getByRole('menuitem', { name: 'Histórico de estoque' }).click();
    openings.push(await timeUntilShown(page, { selector: 'tbody tr' }, open));
    await page.getByRole('combobox', { name: 'Período' }).click();
    const narrow = () => page.getByRole('option', { name: 'Últimos 30 dias' }).click();
    filters.push(await timeUntilShown(page, { selector: '[role=dialog] search > button' }, narrow));
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toBeHidden();
  }

  report(`Do clique ao histórico de ${count} movimentações`, openings, 500);
  report('Da escolha do período ao histórico filtrado', filters, 100);
  report('Do clique aos gráficos do patrimônio', valuations, 1000);
});

/** The product with the most movements among those of the latest sales. */
async function bestSeller() {
  const read = async (path: string) => (await shop.owner('GET', path)).body;
  const seen = new Set<string>();
  let best = { id: '', count: 0 };
  for (const sale of await read(`/vendas/search?startDate=${addDays(todaySaoPaulo(), -3)}`)) {
    for (const { produtoId: id } of (await read(`/vendas/${sale.id}`)).itens) {
      if (seen.has(id)) continue;
      seen.add(id);
      const count = (await read(`/estoque/movimentos/${id}`)).length;
      if (count > best.count) best = { id, count };
    }
  }
  return { nome: (await read(`/produtos/${best.id}`)).nome as string, count: best.count };
}
