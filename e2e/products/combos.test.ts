import type { Page } from '@playwright/test';
import { searchBox, wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, lines, payByPix } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a combo is created, composed and sold; switched off, it keeps its items and leaves the counter', async ({
  page,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await openAs(page, 'demo', { path: 'produtos', registerOpen: true });
  await button('Novo Combo').click();
  await page.getByLabel('Nome do combo').fill('Bolo com Queijo');
  await page.getByLabel('Preço').pressSequentially('2000');
  await button('Criar combo').click();

  for (const name of ['Queijo Muçarela', 'Bolo de Fubá']) {
    await button('Adicionar produto').click();
    const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
    await picker.locator('input').fill(name);
    await picker.getByText(name).click();
  }
  await page.getByLabel('Qtd. de Queijo Muçarela').fill('0,2');
  await expect(page.getByRole('definition')).toHaveText([/24,38/, /20,00/, /4,38/]);
  await button('Salvar itens').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.getByRole('link', { name: 'Vender' }).click();
  await searchAtCounter(page, 'Bolo');
  await page.getByRole('option', { name: 'Bolo com Queijo' }).click();
  await expect(lines(page)).toHaveText([/Bolo com Queijo.*20,00/]);
  await payByPix(page);
  await (await declineConsumer(page)).press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.goBack();
  await page.getByRole('radio', { name: 'Combos' }).click();
  const card = page.getByRole('article', { name: 'Bolo com Queijo' });
  await card.getByRole('switch').click();
  await expect(card.getByRole('switch')).toBeChecked();
  await card.getByRole('button', { name: 'Editar' }).click();
  await page.getByRole('switch', { name: 'Ativo Visível no PDV' }).click();
  await button('Salvar alteracoes').click();
  await expect(card).toContainText(/Inativo.*2 produtos/);
  await expect(card.getByRole('switch')).not.toBeChecked();

  await page.goForward();
  await searchAtCounter(page, 'Bolo');
  await expect(page.getByRole('option')).toHaveText([/Bolo de Fubá/]);
});

async function searchAtCounter(page: Page, text: string): Promise<void> {
  await wakeCounter(page);
  await searchBox(page).fill(text);
}
