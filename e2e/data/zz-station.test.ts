import net from 'node:net';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { dismissRegisterCheck } from '../../testing/browser/counter.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('hung', async ({ ownServer }, { outputDir }) => {
  test.setTimeout(200_000);
  mkdirSync(outputDir, { recursive: true });
  let hung = false;
  const port = Number(new URL(ownServer.address).port);
  const live = new Set<net.Socket>();
  const proxy = net.createServer((s) => {
    s.on('error', () => {});
    if (hung) return void s.on('data', () => {});
    live.add(s);
    const u = net.connect(port, 'localhost');
    u.on('error', () => s.destroy());
    s.on('close', () => u.destroy());
    s.pipe(u).pipe(s);
  });
  await new Promise<void>((ok) => proxy.listen(3199, ok));
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: 'http://localhost:3199' });
  const connection = page.locator('[data-sidebar-footer]');
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await dismissRegisterCheck(page);
  hung = true;
  for (const s of live) s.destroy();
  const t = Date.now();
  for (const name of ['Comandas', 'Produtos', 'Contratos', 'Clientes']) {
    await page.getByRole('link', { name }).first().click({ timeout: 2000 }).catch(() => {});
    await page.waitForTimeout(400);
  }
  await expect(connection).toContainText('Offline', { timeout: 60_000 });
  console.log('offline after', Date.now() - t);
  await page.waitForTimeout(Math.max(0, 25_000 - (Date.now() - t)));
  hung = false;
  const back = Date.now();
  await expect(connection).toContainText('Online', { timeout: 90_000 });
  console.log('online after', Date.now() - back);
  await kill();
  proxy.close();
});
