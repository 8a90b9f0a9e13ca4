import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { apiAs } from '../../testing/browser/api.ts';
import { dismissRegisterCheck, searchBox, wakeCounter } from '../../testing/browser/counter.ts';
import { hasSynchronised, passTimeUntil, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('the desktop edition goes on without the server, and comes back to it', async ({ ownServer }, { outputDir }) => {
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  const connection = page.locator('[data-sidebar-footer]');
  await page.clock.install();
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await dismissRegisterCheck(page);
  await page.getByRole('link', { name: 'Contratos' }).click();
  // Another till opens the register, so nothing asks for that without the server.
  await (await apiAs('demo', ownServer.address))('POST', '/caixa/abertura', { valor: 100 });
  await Promise.all([page.waitForResponse(/caixa\/status/), page.clock.fastForward(60_000)]);
  await page.getByRole('radio', { name: 'Modelos' }).click();
  await page.getByRole('button', { name: 'Novo Modelo' }).first().click();
  const typed = page.getByLabel('Nome');
  await typed.fill('Locação de toalhas');

  await ownServer.stop();
  await passTimeUntil(connection.getByText('Offline'));
  await expect(typed, 'typed work outlives the connection').toHaveValue('Locação de toalhas');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'Indisponível offline' })).toBeVisible();
  await page.getByRole('button', { name: 'Voltar para o Sistema' }).click();
  await expect(connection).toContainText('Offline');
  await page.getByRole('button', { name: 'Sair' }).click();
  await logIn(page);
  await expect(connection).toContainText('Sessao off');

  await wakeCounter(page);
  const search = searchBox(page);
  await search.fill('arroz');
  await page.evaluate(() => Object.assign(window, { isSamePage: true }));

  // The clock stands, or the countdown could be over before it has been looked at.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
  await ownServer.restart();
  await changePassword(ownServer.address);
  await passTimeUntil(page.getByText(/Reconectando automaticamente em [1-5]s/));
  await expect(connection).toContainText('Reconectando...');

  // Nothing takes the keys of the sale, and nothing that is open is lost.
  await expect(search).toBeFocused();
  await page.clock.resume();
  await expect(page.getByText('O servidor não aceitou seu login')).toBeVisible();
  await expect(search).toHaveValue('arroz');
  await page.getByRole('button', { name: 'Entrar' }).click();
  await page.getByRole('dialog').getByLabel('Senha', { exact: true }).fill('senha nova');
  await page.keyboard.press('Enter');
  await expect(connection).toContainText('Online');
  await expect(search).toHaveValue('arroz');
  expect(await page.evaluate(() => 'isSamePage' in window)).toBe(true);
  await kill();
});

/** On another machine. */
async function changePassword(server: string): Promise<void> {
  const post = async (path: string, body: object, token = '') => {
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${token}` };
    const answer = await fetch(`${server}/api/auth/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
    expect(answer.ok).toBe(true);
    return answer.text();
  };
  const { token } = JSON.parse(await post('login', { nome_usuario: 'demo', senha: 'demo1234' }));
  await post('alterar-dados', { senhaAtual: 'demo1234', novaSenha: 'senha nova' }, token);
}
