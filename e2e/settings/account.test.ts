/*
 * Checks the account tab in the browser and the account and system tabs in the desktop edition.
 * The browser test covers a refused setting, a profile saved without its new password, and the
 * ending of another session. The desktop test synchronises, queues a change the server must
 * refuse, changes the password, and then stops the server to see which password opens the
 * application offline. Both use a server that can be stopped.
 */
import { join } from 'node:path';
import type { Route } from '@playwright/test';
import { apiAs } from '../../testing/browser/api.ts';
import { openSettings, startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { expectInside, openAs, submitLogin } from '../../testing/browser/log-in.ts';
import { button } from '../../testing/browser/ordering.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('a switch that could not be saved goes back, and an ended session lands on the login page', async ({
  page,
  browser,
  baseURL,
}) => {
  // A page opened from the browser gets a context of its own, and so a separate session, which is
  // ended further down.
  const other = await browser.newPage({ baseURL });
  await openAs(other, 'demo', { path: 'lembretes' });
  await openAs(page, 'demo', { path: 'configuracoes/conta' });
  await expect(page.getByRole('tab')).toHaveText(['Conta e Segurança']);

  const alert = page.getByRole('switch', { name: 'Alertas de contas a pagar' });
  // The refusal makes the switch return to off. After the route is removed the same click is
  // stored, which the reload proves.
  await page.route('**/api/empresa/*', (route) => route.fulfill({ status: 400, json: { mensagem: 'Agora não' } }));
  await alert.click();
  await expect(page.getByText('Agora não')).toBeVisible();
  await expect(alert).not.toBeChecked();
  await page.unrouteAll();
  await alert.click();
  await expect(page.getByText('Configuração salva')).toBeVisible();
  await page.reload();
  await expect(alert).toBeChecked();

  await button(page, 'Editar').click();
  // The current password is left out here, so the rest of the profile is saved and the password is
  // reported as unchanged. The desktop test fills it in and gets the password changed.
  await page.getByLabel('Nova senha', { exact: true }).fill('outra-senha');
  await page.getByLabel('Confirmar nova senha').fill('outra-senha');
  await button(page, 'Salvar alterações').click();
  await expect(page.getByText('Perfil atualizado')).toBeVisible();
  await expect(page.getByText('A senha não mudou')).toBeVisible();

  await button(page, 'Encerrar').dblclick();
  await expect(page.getByRole('region', { name: 'Sessões ativas' }).getByRole('listitem')).toHaveText([/Esta sessão/]);
  // The page may be on its way to the login by itself.
  await expect(() => other.reload()).toPass();
  await expect(other.getByLabel('Usuário, e-mail ou CPF')).toBeVisible();
  await other.close();
});

test('the desktop edition tells of refused changes, and opens offline with a changed password only', async ({
  ownServer,
}, { outputDir }) => {
  // Triples the time limit, since starting the desktop host and synchronising twice can take long.
  test.slow();
  await (await apiAs('demo', ownServer.address))('POST', '/caixa/abertura', { valor: 100 });
  const options = { userData: join(outputDir, 'user-data'), server: ownServer.address };
  const { page, kill } = await startSynchronisedHost(options);

  await openSettings(page, 'Conta', 'Sistema');
  // The promise's resolve function serves as the route handler, so the test receives the held
  // request itself. Until it is continued, synchronisation can't finish, and the progress bar is
  // sure to be seen.
  const held = new Promise<Route>((hold) => page.route('**/api/sync/clientes*', hold, { times: 1 }));
  await button(page, 'Sincronizar agora').click();
  const customers = await held;
  await expect(page.getByRole('tabpanel').getByRole('progressbar')).toBeVisible();
  await customers.continue();
  await expect(page.getByText('Sincronização concluída')).toBeVisible({ timeout: 30_000 });
  // Queued after the first synchronisation has ended, so that the second one is the one to report
  // the refused change.
  await page.evaluate(queueChangeOfUnknownCustomer);
  await button(page, 'Sincronizar agora').click();
  await expect(page.getByText('1 alteração da fila local não foi enviada.')).toBeVisible({ timeout: 30_000 });

  await page.getByRole('tab', { name: 'Conta e Segurança' }).click();
  await button(page, 'Editar').click();
  await page.getByLabel('Nome', { exact: true }).fill('Odete');
  await page.getByLabel('Nova senha', { exact: true }).fill('outra-senha');
  await page.getByLabel('Senha atual').fill('demo1234');
  await page.getByLabel('Confirmar nova senha').fill('outra-senha');
  await button(page, 'Salvar alterações').dblclick();
  await expect(page.getByText('Senha alterada')).toBeVisible();
  await expect(page.locator('[data-sidebar-footer]')).toContainText('Odete');

  // The server goes down before the logout, so both logins below are decided without it. The old
  // password must fail, although the server is not there to refuse it.
  await ownServer.stop();
  await button(page, 'Sair').click();
  await submitLogin(page, 'demo');
  await expect(page.getByText(/senha incorreta/i)).toBeVisible({ timeout: 20_000 });
  await page.getByLabel('Senha', { exact: true }).fill('outra-senha');
  await page.keyboard.press('Enter');
  await expectInside(page);
  // The new name also has to come from what the desktop kept locally.
  await expect(page.locator('[data-sidebar-footer]')).toContainText('Odete');
  await kill();
});

/** Runs in the page. */
async function queueChangeOfUnknownCustomer(): Promise<void> {
  // The function is sent to the page as text, so it can use the page's globals but nothing from
  // the scope of this module.
  const { companyId, user } = localStorage;
  const change = {
    tipo: 'cliente_editar',
    referenciaTabela: 'clientes',
    referenciaId: 'ninguem',
    payload: { id: 'ninguem', nome: 'Ninguém' },
  };
  // Outside the desktop edition the call is skipped and nothing is queued. The entry carries the
  // company and user of the current login, and names a customer that does not exist on the server.
  await tolvarinDesktop?.saveOfflineTables({
    companyId,
    tables: {},
    queue: [{ ...change, empresa_id: companyId, usuario_id: JSON.parse(user).id }],
  });
}
