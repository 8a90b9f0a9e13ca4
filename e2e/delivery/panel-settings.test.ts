import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { bar, mercado } from '../../server/demo/empresas.ts';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { weekdayOf } from '../../src/renderer/scheduling/working-shift-rules.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { compose } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function openPanel(page: Page): Promise<void> {
  await openAs(page, 'demo', { company: bar });
  await page.goto('delivery');
  await expect(button(page, 'Loja aberta')).toBeEnabled();
}

test('a telephone order is taken by keyboard, once, at the prices of the storefront', async ({ page, server }) => {
  const shop = await apiAs('demo', server, bar);
  await openPanel(page);
  const { keyboard } = page;
  await button(page, 'Novo pedido').press('Enter');
  const search = page.getByPlaceholder('Buscar produto...');
  await expect(search).toBeFocused();
  await keyboard.type('pizza');
  await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  await expect(button(page, 'Muçarela')).toBeFocused();
  await keyboard.press('Enter');
  // A stray click beside the options.
  await page.mouse.click(1, 1);
  await keyboard.press('F2');
  await expect(page.getByText('Complete o grupo Sabores.')).toBeVisible();
  await keyboard.press('Tab');
  await keyboard.press('Enter');
  await keyboard.press('F2');
  await expect(button(page, 'Remover Pizza Meio a Meio')).toBeVisible();
  // An Escape that was meant for the search.
  await keyboard.press('Escape');
  await page.goBack();
  await button(page, 'Continuar editando').click();
  await search.fill('');
  await button(page, /COMBO/).press('Enter');
  await keyboard.press('F2');

  await expect(page.getByPlaceholder('Buscar por nome ou telefone...')).toBeFocused();
  await keyboard.type('débora');
  await expect(button(page, /Débora Salles/)).toBeVisible();
  await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  await expect(page.getByLabel('Nome')).toHaveValue('Débora Salles');
  await keyboard.press('F2');
  await expect(page.getByLabel('Numero')).not.toHaveValue('');
  await keyboard.press('F2');

  await expect(page.getByRole('radio', { name: 'Dinheiro' })).toBeFocused();
  await expect(page.getByRole('radio', { name: 'Crédito online' })).toBeHidden();
  await keyboard.press('Space');
  await page.getByLabel('Troco para').fill('100,00');
  await page.getByLabel('Cupom').pressSequentially('tamarindo10');

  // The server takes the order, and its answer gets lost.
  await page.route('**/delivery/pedidos/manual', async (route) => {
    await route.fetch();
    await route.abort();
    await page.unrouteAll();
  });
  await button(page, /^Confirmar/).click();
  await expect(page.getByText('Erro ao criar pedido')).toBeVisible();
  await button(page, /^Confirmar/).dblclick();
  await expect(page.getByText(/^Pedido \d+ criado$/)).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();

  const orders = await shop<DeliveryOrder[]>('GET', '/delivery/pedidos');
  const taken = orders.filter(({ cliente_nome, status }) => cliente_nome === 'Débora Salles' && status === 'novo');
  // A pizza for 51,00 and a combo for 21,00, less a tenth, and the delivery.
  expect(taken).toMatchObject([
    { valor_desconto_centavos: 720, valor_total_centavos: 7180, valor_troco_centavos: 10_000 },
  ]);
});

test('two clicks on a found product order two of it, and the next letter begins a new search', async ({ page }) => {
  await page.setViewportSize({ width: 874, height: 400 });
  await openPanel(page);
  await button(page, 'Novo pedido').click();
  const search = page.getByPlaceholder('Buscar produto...');
  await search.fill('refri');
  for (const _ of ['first', 'second']) await button(page, /^Refrigerante Lata/).click();
  await expect(button(page, 'Remover Refrigerante Lata')).toHaveCount(2);
  await expect(button(page, 'Remover Refrigerante Lata').last()).toBeInViewport({ ratio: 1 });
  await page.keyboard.type('suco');
  await expect(search).toHaveValue('suco');
  await button(page, 'Continuar').click();
  await expect(page.getByPlaceholder('Buscar por nome ou telefone...')).toBeVisible();
});

test('a price that changes while an order is taken is refused, and the menu then has the new one', async ({
  page,
  server,
}) => {
  const shop = await apiAs('demo', server, bar);
  await openPanel(page);
  await button(page, 'Novo pedido').click();
  await button(page, /^Isca de Peixe/).click();
  await button(page, 'Continuar').click();
  await page.getByLabel('Nome').fill('Zeca');
  await page.getByLabel('Telefone').fill('19 99001-2222');
  await button(page, 'Continuar').click();
  await page.getByRole('radio', { name: /^Retirada/ }).click();
  await button(page, 'Continuar').click();
  await page.getByRole('radio', { name: 'Dinheiro' }).click();
  await shop('PATCH', `/produtos/${demoId('produto', `${bar} Isca de Peixe`)}`, { preco: 50 });
  await button(page, /^Confirmar/).click();
  await expect(page.getByText('agora custa R$ 50,00')).toBeVisible();
  await button(page, 'Itens').click();
  await expect(button(page, /^Isca de Peixe/)).toContainText('R$ 50,00');
});

test('the storefront follows the settings; what the server refuses stays in its dialog', async ({ page, server }) => {
  const market = await apiAs('demo', server, mercado);
  const settings = await market<object>('GET', '/delivery/configuracoes');
  await market('PUT', '/delivery/configuracoes', { ...settings, taxa_entrega_fixa: 0, link_delivery: 'mercado' });
  await openPanel(page);
  await button(page, 'Configurações').click();
  const dialog = page.getByRole('dialog', { name: 'Configurações do Delivery' });
  const slug = dialog.getByLabel('Slug personalizado');
  await dialog.getByLabel('Taxa de entrega fixa (R$)').fill('9,50');
  await slug.fill('');
  await compose(page, 'Mercado');
  await dialog.getByRole('tab', { name: 'Horário de Funcionamento' }).click();
  // The shop stays open today, also where an evening lasts past midnight.
  const isMondayNear = ['segunda', 'terca'].includes(weekdayOf(todaySaoPaulo())?.key ?? '');
  const closedDay = isMondayNear ? 'Quinta' : 'Segunda';
  await dialog.getByRole('switch', { name: `${closedDay}: aberto` }).click();
  await button(page, 'Salvar').click();
  await expect(page.getByText('Este link já é usado por outra empresa.')).toBeVisible();

  await dialog.getByRole('tab', { name: 'Geral' }).click();
  await expect(dialog.getByLabel('Taxa de entrega fixa (R$)')).toHaveValue('9,50');
  await slug.fill('');
  await slug.pressSequentially('Bar do Tamarindo-');
  await expect(slug).toHaveValue('bar-do-tamarindo-');
  // Saving the cover touches nothing that was typed.
  await button(page, 'Remover').click();
  await expect(dialog.getByText('Sem foto de capa')).toBeVisible();
  await button(page, 'Salvar').dblclick();
  await expect(dialog).toBeHidden();

  const store = await market('GET', '/delivery/publico/bar-do-tamarindo');
  expect(store).toMatchObject({
    empresa: { url_capa: null },
    configuracoes: { aberto: true, taxa_entrega_fixa_centavos: 950 },
    horarios_funcionamento: expect.arrayContaining([
      expect.objectContaining({ dia_semana: closedDay.toLowerCase(), fechado: true }),
    ]),
  });

  await button(page, 'Loja aberta').click();
  await button(page, 'Fechar loja').click();
  await expect(button(page, 'Loja fechada')).toBeVisible();
  expect(await market('GET', '/delivery/publico/bar-do-tamarindo')).toMatchObject({ configuracoes: { aberto: false } });
});

test('a coupon is created, found and removed, and no code exists twice', async ({ page }) => {
  await openPanel(page);
  await button(page, 'Cupons').click();
  await button(page, 'Novo cupom').click();
  await page.getByLabel('Nome').fill('Volta às aulas');
  await page.getByLabel('Código').pressSequentially('frete7');
  await page.getByRole('radio', { name: 'Percentual' }).click();
  await page.getByLabel('Percentual (%)').fill('7,5');
  await button(page, 'Criar cupom').click();
  await expect(page.getByText('Já existe um cupom com o código FRETE7.')).toBeVisible();
  await page.getByLabel('Código').fill('aulas15');
  await button(page, 'Criar cupom').dblclick();
  await expect(button(page, 'Novo cupom')).toBeFocused();

  await page.getByPlaceholder('Buscar por nome ou código...').fill(' AULAS ');
  await expect(page.getByRole('listitem', { name: 'Volta às aulas' })).toContainText('7.5% de desconto');
  await expect(page.getByText('1 cupom', { exact: true })).toBeVisible();
  await button(page, 'Excluir Volta às aulas').click();
  await button(page, 'Excluir').last().click();
  await expect(page.getByText('Nenhum cupom encontrado')).toBeVisible();
});

test("the marketplace's orders come in and are cancelled for one of its reasons; its widget leaves with the panel", async ({
  page,
}) => {
  await openPanel(page);
  const widget = page.locator('[data-ifood-widget]');
  await expect(widget).toHaveCount(1);
  await button(page, 'iFood').first().click();
  await expect(page.getByText('iFood sincronizado')).toBeVisible();
  await button(page, /Rosana Teles/).click();
  const order = page.getByRole('region', { name: /^Pedido #/ });
  await expect(order).toContainText('Semana do Petisco');
  await expect(order).toContainText('48213907');
  await expect(order).toContainText('Online');

  await order.getByRole('button', { name: 'Cancelar' }).click();
  await expect(button(page, 'Confirmar cancelamento')).toBeDisabled();
  await page.getByRole('radio', { name: 'Item indisponível' }).click();
  await page.keyboard.press('Escape');
  await button(page, 'Confirmar cancelamento').click();
  await expect(page.getByText(/^Pedido #\d+ foi cancelado no iFood\.$/)).toBeVisible();
  await page.keyboard.press('Escape');

  await page.getByRole('link', { name: 'Voltar' }).click();
  await expect(page).not.toHaveURL(/delivery/);
  await expect(widget).toHaveCount(0);
  expect(await page.evaluate(() => 'iFoodWidget' in globalThis)).toBe(false);
  await page.goBack();
  await expect(widget).toHaveCount(1);
});
