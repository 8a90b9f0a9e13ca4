import { bar } from '../../server/demo/empresas.ts';
import type { Mesa } from '../../src/renderer/comandas/comanda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test.beforeEach(({ page }) => openAs(page, 'demo', { company: bar, path: 'comandas' }));

test('guests who sit down while their table is edited neither wipe the form nor are undone by it', async ({
  page,
  server,
}) => {
  const api = await apiAs(page, server);
  const firstTable = async () => (await api<Mesa[]>('GET', '/comandas/mesas'))[0];
  await page.getByRole('button', { name: 'Editar mesa' }).first().click();
  await page.getByLabel('Nome da Mesa').fill('Janela');
  await expect(page.getByRole('button', { name: 'Remover Mesa' })).toBeVisible();
  await api('POST', '/comandas', { mesa_id: (await firstTable())?.id });
  await expect(page.getByRole('button', { name: 'Remover Mesa' })).toBeHidden();
  await page.getByRole('button', { name: 'Atualizar Mesa' }).click();
  await expect(page.getByRole('button', { name: /JANELA/ })).toContainText('COMANDAS 1');
  expect(await firstTable()).toMatchObject({ nome: 'Janela', status: 'ocupada' });
});

test('settings that could not be read can not be saved', async ({ page, server }) => {
  const save = page.getByRole('button', { name: 'Salvar configurações' });
  await page.route('**/api/comandas/configuracoes', (route) => route.fulfill({ status: 400, json: {} }));
  await page.getByRole('main').getByRole('button', { name: 'Configurações' }).click();
  const retry = page.getByRole('button', { name: 'Tentar Novamente' });
  await expect(retry).toBeVisible();
  await expect(save).toBeHidden();

  await page.unrouteAll();
  await retry.click();
  await page.getByLabel('Taxa de serviço (%)').fill('12,5');
  await page.getByRole('switch', { name: /Ativar couvert/ }).click();
  await save.click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(await (await apiAs(page, server))('GET', '/comandas/configuracoes')).toMatchObject({
    habilitar_couvert: false,
    couvert_valor_centavos: 900,
    taxa_servico_percentual: 12.5,
  });
});
