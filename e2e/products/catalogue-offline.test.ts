import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { searchBox, wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, lines, payByPix } from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('what was entered online is offered and sold offline, and offline changes arrive once', async ({ ownServer }, {
  outputDir,
}) => {
  test.slow();
  const ask = await apiAs('demo', ownServer.address);
  await ask('POST', '/caixa/abertura', { valor: 100 });
  const stored = async (name: string) => (await ask<{ data: Produto[] }>('GET', `/produtos?search=${name}`)).data;
  const marca = await ask<{ id: string }>('POST', '/marcas', { descricao: 'Dona Zefa' });
  await ask('PATCH', `/produtos/${(await stored('Bolo de Fubá'))[0]?.id}`, { marca_id: marca.id });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await goTo(page, 'Produtos');

  await button(page, 'Categorias').click();
  await button(page, 'Nova Categoria').click();
  await page.getByLabel('Nome da Categoria').pressSequentially('Empório\n');
  await expect(page.getByRole('listitem').filter({ hasText: 'Empório' })).toBeVisible();
  await page.keyboard.press('Escape');

  await button(page, 'Novo Combo').click();
  await page.getByLabel('Nome do combo').fill('Lanche da Tarde');
  await page.getByLabel('Preço').fill('2000');
  await button(page, 'Criar combo').click();
  await button(page, 'Adicionar produto').click();
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await picker.locator('input').fill('Bolo de Fubá');
  await picker.getByText('Bolo de Fubá').click();
  await save(page, 'Salvar itens');

  await edit(page, 'Chá Mate');
  await page.getByRole('button', { name: 'Componentes do Produto' }).click();
  await button(page, 'Novo grupo').click();
  await page.getByLabel('Nome do grupo').fill('Acompanha');
  await page.getByPlaceholder('Ex: Nutella').fill('Gelo');
  await button(page, 'Criar Grupo').click();
  await choose(page, 'Vincular grupo existente', 'Acompanha');
  await button(page, 'Vincular grupo').click();
  await page.getByRole('checkbox', { name: 'Exigir escolha' }).click();
  await save(page, 'Atualizar Produto');

  await ownServer.stop();
  await page.reload();
  await button(page, 'Novo Produto').click();
  await page.getByLabel('Nome do Produto').fill('Geleia de Caju');
  await choose(page, 'Categoria', 'Empório');
  await choose(page, 'Marca', 'Dona Zefa');
  await page.getByRole('button', { name: 'Preços e Estoque' }).click();
  await page.getByLabel('Custo (R$)').fill('800');
  await page.getByLabel('Preço de Venda').fill('1400');
  await page.getByLabel('Estoque Atual').fill('10');
  await save(page, 'Criar Produto');
  for (const name of ['Geleia de Caju', 'Chá Mate']) {
    await edit(page, name);
    await page.getByRole('button', { name: 'Preços e Estoque' }).click();
    await page.getByLabel('Preço de Venda').fill('1500');
    await save(page, 'Atualizar Produto');
  }
  await page.getByRole('searchbox').clear();
  await choose(page, 'Marca', 'Dona Zefa');
  await expect(page.getByRole('article')).toHaveText([/Geleia de Caju.*15,00/, /Bolo de Fubá/]);

  await goTo(page, 'Vender');
  await wakeCounter(page);
  for (const name of ['Lanche da Tarde', 'Geleia de Caju', 'Chá Mate']) {
    await searchBox(page).fill(name);
    await page.getByRole('option', { name }).click();
  }
  await page.getByRole('dialog').getByText('Gelo').click();
  await page.keyboard.press('F2');
  await expect(lines(page)).toHaveCount(3);
  await expect(page.getByLabel('Total da Venda')).toContainText('50,00');
  await payByPix(page);
  await (await declineConsumer(page)).press('Escape');

  await ownServer.restart();
  await page.reload();
  await expect
    .poll(() => stored('Geleia de Caju'), { timeout: 30_000 })
    .toMatchObject([{ categoria: 'Empório', marca: 'Dona Zefa', preco: 15, estoque: 9 }]);
  expect(await stored('Chá Mate')).toMatchObject([{ preco: 15, tem_componentes: true }]);
  await kill();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function goTo(page: Page, name: string): Promise<void> {
  if (await button(page, 'Abrir menu').isVisible()) await button(page, 'Abrir menu').click();
  await page.getByRole('link', { name }).click();
}

async function choose(page: Page, field: string, name: string): Promise<void> {
  await page.getByRole('combobox', { name: field }).click();
  await page.getByRole('option', { name }).click();
}

async function edit(page: Page, name: string): Promise<void> {
  await page.getByRole('searchbox').fill(name);
  await expect(page.getByRole('article')).toHaveText([new RegExp(name)]);
  await button(page, 'Editar').click();
}

/** A form closes only after a success. */
async function save(page: Page, label: string): Promise<void> {
  await button(page, label).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}
