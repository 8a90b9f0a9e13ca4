import type { Route } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import { caixa } from '../../server/staff/demo/colaboradores.ts';
import { permissoes } from '../../server/staff/records/permissoes.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { button } from '../../testing/browser/ordering.ts';

test('staff with the code keep the stations, and a bad line shows as one', async ({ page, server }) => {
  const owner = await apiAs('demo', server);
  const permissao_id = permissoes.find(({ chave }) => chave === 'configuracoes:empresa')?.id;
  await owner('POST', `/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id });
  await owner('POST', '/estacoes-preparo', { nome: 'Forno' });

  await page.route('**/api/estacoes-preparo', (route) => route.fulfill({ status: 400, json: {} }));
  await openAs(page, 'caixa', { company: mercado, path: 'configuracoes/empresa?aba=estacoes-preparo' });
  await expect(page.getByText('Nao foi possivel carregar as estacoes de preparo.')).toBeVisible();
  await expect(button(page, 'Nova estacao')).toBeDisabled();
  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();
  await expect(button(page, 'Nova estacao')).toBeEnabled();

  // The server creates the station, and the line drops before it tells.
  const lost = async (route: Route) => route.fetch().then(() => route.abort());
  await page.route('**/api/estacoes-preparo', lost, { times: 1 });
  await button(page, 'Nova estacao').click();
  await page.getByLabel('Nome').fill('Grelha');
  await page.getByLabel('Nome').press('Enter');
  await expect(page.getByText('Erro ao salvar')).toBeVisible();
  await page.getByLabel('Nome').press('Enter');
  await expect(page.getByText('Estacao criada')).toBeVisible();
  await expect(page.getByRole('switch', { name: 'Grelha' })).toHaveCount(1);

  const oven = page.getByRole('switch', { name: 'Forno' });
  await oven.click();
  await expect(page.getByText('Estacao inativada')).toBeVisible();
  await page.route('**/api/estacoes-preparo/*', (route) => route.fulfill({ status: 400, json: {} }), { times: 1 });
  await oven.click();
  await expect(page.getByText('Nao foi possivel atualizar a estacao.')).toBeVisible();
  await expect(oven).not.toBeChecked();

  await button(page.getByRole('row', { name: /Forno/ }), 'Excluir').click();
  await button(page.getByRole('alertdialog', { name: 'Excluir "Forno"?' }), 'Excluir').dblclick();
  await expect(page.getByText('Estacao excluida')).toBeVisible();
  await expect(oven).toBeHidden();
});
