import { bar, mercado, oficina } from '../../server/demo/empresas.ts';
import { startStation } from '../../testing/browser/desktop-station.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

declare const tested: typeof import('../../testing/pages/data-access-page.ts');

test('the desktop edition logs in without the server and again with it', async ({ ownServer }, { outputDir }) => {
  const { page, kill } = await startStation(outputDir, ownServer.address);
  const logIn = (password: string) =>
    page.evaluate((senha) => tested.loginWithOfflineFallback('demo', senha).then(() => undefined), password);
  const session = () => page.evaluate(() => ({ offline: tested.isOfflineSession(), company: tested.getCompanyId() }));

  await logIn('demo1234');
  expect(await session()).toMatchObject({ offline: false });
  // A station works without the server in the companies that it has loaded.
  for (const company of [bar, mercado]) {
    await page.evaluate(async (id) => {
      await tested.selecionarEmpresa(id);
      await tested.runDesktopSync();
    }, company);
  }

  await ownServer.stop();
  for (const offline of [false, true]) {
    await page.evaluate(() => tested.checkBackendHealth());
    expect(await page.evaluate(() => tested.isOfflineMode())).toBe(offline);
  }
  await page.evaluate((id) => tested.selecionarEmpresa(id), mercado);
  await logIn('demo1234');
  expect(await session()).toEqual({ offline: true, company: mercado });
  await expect(logIn('outra')).rejects.toThrow('Senha incorreta para login offline.');
  const unknown = page.evaluate((id) => tested.selecionarEmpresa(id), oficina);
  await expect(unknown).rejects.toThrow('ainda não foi carregada neste computador');
  await page.evaluate((id) => tested.selecionarEmpresa(id), bar);
  await expect(page.evaluate(() => tested.reconnectWithStoredCredentials())).rejects.toThrow();
  expect(await session()).toEqual({ offline: true, company: bar });

  await ownServer.restart();
  const cancelled = await page.evaluate(() => tested.apiClient.get('/contas-pagar').catch(tested.isNetworkFailure));
  expect(cancelled).toBe(true);
  expect(await page.evaluate(() => tested.reconnectWithStoredCredentials())).toBe(true);
  expect(await session()).toEqual({ offline: false, company: bar });

  // The server has heard of the company that was chosen without it.
  await page.evaluate(() => localStorage.removeItem('companyId'));
  await logIn('demo1234');
  expect(await session()).toEqual({ offline: false, company: bar });
  await kill();
});
