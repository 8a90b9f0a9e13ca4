import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { startDesktopHost } from './support/desktop-host.ts';
import { expect } from './support/fixtures.ts';
import { logIn } from './support/log-in.ts';
import { test } from './support/stoppable-server.ts';

test('the desktop edition goes on without the server, and comes back to it', async ({ ownServer }, { outputDir }) => {
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await page.clock.install();
  await logIn(page);
  await expect.poll(() => page.evaluate(knowsItsMenus)).toBe(true);

  await ownServer.stop();
  await page
    .getByRole('link', { name: 'Relatórios' })
    .or(page.getByRole('link', { name: 'Contratos' }))
    .first()
    .click();
  await passTimeUntil(page, () =>
    expect(page.getByRole('heading', { name: 'Indisponível offline' })).toBeVisible(soon),
  );
  await page.getByRole('button', { name: 'Voltar para o Sistema' }).click();
  await page.getByRole('button', { name: 'Sair' }).click();
  await logIn(page);
  await expect(page.getByText('Sessao off')).toBeVisible();

  await ownServer.restart();
  const announcement = page.getByRole('alertdialog', { name: 'Servidor disponível' });
  await passTimeUntil(page, () => expect(announcement).toBeVisible(soon));
  await expect(announcement).toContainText(/Reconectando automaticamente em [1-5]s/);
  await expect(page.getByText('Online')).toBeVisible({ timeout: 15_000 });
  await expect(announcement).toBeHidden();
  await kill();
});

/** The server is asked every few seconds. */
async function passTimeUntil(page: Page, expected: () => Promise<void>): Promise<void> {
  await expect(async () => {
    await page.clock.fastForward(5000);
    await expected();
  }).toPass({ timeout: 15_000 });
}

const soon = { timeout: 500 };

async function knowsItsMenus(): Promise<boolean> {
  const { id: userId } = JSON.parse(localStorage.user);
  const stored = await tolvarinDesktop?.getUserMenus({ userId, companyId: localStorage.companyId ?? '' });
  return Boolean(stored?.menus.length);
}
