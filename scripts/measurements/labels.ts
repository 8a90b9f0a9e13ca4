import type { Page } from '@playwright/test';
import { startLargeShop } from './frame/large-shop.ts';
import { report } from './frame/report.ts';
import { askedEdition, measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits while changing many prices, and for their labels.
const KEY_LIMIT = 100;
const LABELS_LIMIT = 2000;

await measureAtStation(await startLargeShop(), async (page) => {
  await page.getByRole('link', { name: 'Produtos' }).click();
  await page.getByRole('article').first().waitFor();
  await page.getByRole('checkbox', { name: 'Marcar todos da tela' }).click();
  if (askedEdition === 'browser') {
    report('De "Imprimir" a 1.000 etiquetas diagramadas', [await timeLabels(page)], LABELS_LIMIT);
  }
  report('De uma tecla ao preço, numa lista de 6.000', await timePriceKeys(page), KEY_LIMIT);
});

/** In a browser, where the labels are laid out in a frame of the page. */
async function timeLabels(page: Page): Promise<number> {
  await page.getByRole('button', { name: 'Etiquetas' }).click();
  const counts = page.getByRole('spinbutton');
  await counts.first().waitFor();
  for (const [place, count] of (await counts.all()).entries()) await count.fill(place === 0 ? '43' : '33');
  const print = () => page.getByRole('button', { name: 'Imprimir 1000 Etiqueta(s)' }).click();
  const time = await timeUntilShown(page, { selector: 'iframe' }, print);
  await page.getByRole('button', { name: 'Fechar' }).last().click();
  return time;
}

async function timePriceKeys(page: Page): Promise<number[]> {
  await page.getByRole('button', { name: 'Alterar preço' }).click();
  await page.getByRole('button', { name: 'Incluir todos os' }).click();
  await page.getByText('6000 produtos').waitFor();
  await page.getByLabel('Preço para todos').pressSequentially('5\n');
  await page.getByLabel('Preço novo de').first().focus();
  const times: number[] = [];
  for (const typed of ['0,02', '0,22', '2,22', '22,22', '222,22']) {
    const shown = { selector: `input[value="${typed}"]` };
    times.push(await timeUntilShown(page, shown, () => page.keyboard.press('2')));
  }
  return times;
}
