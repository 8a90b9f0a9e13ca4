import { join } from 'node:path';
import Database from 'better-sqlite3';
import {
  type DesktopHost,
  type HostOptions,
  spawnDesktopHost,
  startDesktopHost,
} from '../../testing/browser/desktop-host.ts';
import { test as base, expect } from '../../testing/browser/fixtures.ts';

const test = base.extend<{ options: HostOptions; start: () => Promise<DesktopHost> }>({
  options: ({ server }, use, { outputDir }) => use({ userData: join(outputDir, 'user-data'), server }),
  start: async ({ options }, use) => {
    const started: DesktopHost[] = [];
    await use(async () => {
      const host = await startDesktopHost(options);
      started.push(host);
      return host;
    });
    for (const host of started) await host.kill();
  },
});

test('the page reaches the host, whose settings and zoom survive a restart', async ({ start, options }) => {
  const host = await start();
  await expect(host.page.getByRole('heading', { name: 'Bem-vindo de volta' })).toBeVisible();
  expect(await host.page.evaluate(() => tolvarinDesktop?.getAppInfo())).toMatchObject({ isDesktop: true });
  expect(await host.page.evaluate(() => tolvarinDesktop?.getLocalDbInfo())).toEqual({
    path: join(options.userData, 'offline', 'tolvarin-offline.sqlite'),
  });

  const width = () => innerWidth;
  const normalWidth = await host.page.evaluate(width);
  await host.page.evaluate(() => tolvarinDesktop?.setConfigLocal({ chave: 'balanca_porta_serial', valor: 'COM9' }));
  await host.page.keyboard.press('Control+=');
  await expect.poll(() => host.page.evaluate(width)).toBeLessThan(normalWidth);
  await host.close();

  const again = await start();
  expect(await again.page.evaluate(() => tolvarinDesktop?.getConfigLocal({ chave: 'balanca_porta_serial' }))).toBe(
    'COM9',
  );
  await expect.poll(() => again.page.evaluate(width)).toBeLessThan(normalWidth);
});

test('a link to the outside opens there and leaves the window where it is', async ({ start }) => {
  const { page, openedOutside } = await start();
  await expect(page.getByRole('heading', { name: 'Bem-vindo de volta' })).toBeVisible();
  const home = page.url();
  for (const link of [
    { href: 'file:///etc/hostname', target: '_self' },
    { href: 'https://exemplo.com.br/ajuda', target: '_self' },
    { href: 'https://exemplo.com.br/nova-janela', target: '_blank' },
    { href: 'mailto:loja@exemplo.com.br', target: '_self' },
  ]) {
    await page.evaluate((link) => Object.assign(document.createElement('a'), link).click(), link);
    if (!link.href.startsWith('file:')) await expect.poll(() => openedOutside.at(-1)).toBe(link.href);
  }
  expect(openedOutside).toHaveLength(3);
  expect(page.url()).toBe(home);
});

test('a second start leaves the first one running and quits', async ({ start, options }) => {
  const { page } = await start();
  const second = spawnDesktopHost(options);
  await expect.poll(() => second.exitCode, { timeout: 15_000 }).toBe(0);
  await expect(page.getByRole('heading', { name: 'Bem-vindo de volta' })).toBeVisible();
});

test('the database of an older version is upgraded when the program starts', async ({ start, options }) => {
  const first = await start();
  await first.close();
  const file = join(options.userData, 'offline', 'tolvarin-offline.sqlite');
  const old = new Database(file);
  old.exec(`DELETE FROM schema_version; DROP TABLE sincronizador_dados_offline;
    CREATE TABLE sync_queue (id TEXT PRIMARY KEY, tipo TEXT, referencia_tabela TEXT, referencia_id TEXT, payload_json TEXT,
      status TEXT, tentativas INTEGER, ultimo_erro TEXT, criado_em TEXT, atualizado_em TEXT);
    INSERT INTO sync_queue (id, tipo) VALUES ('1', 'venda_criar')`);
  old.close();

  await start();
  const upgraded = new Database(file, { readonly: true });
  expect(upgraded.prepare('SELECT id, usuario_id FROM sincronizador_dados_offline').all()).toEqual([
    { id: '1', usuario_id: null },
  ]);
  expect(upgraded.prepare('SELECT version FROM schema_version').pluck().all()).toEqual([16]);
  upgraded.close();
});
