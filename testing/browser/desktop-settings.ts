/*
 * Brings the desktop edition to a state where it can sell offline, and walks through the settings
 * menus and select boxes by mouse.
 */
import type { Locator, Page } from '@playwright/test';
import { type DesktopHost, type HostOptions, hasSynchronised, startDesktopHost } from './desktop-host.ts';
import { expect } from './fixtures.ts';
import { expectInside, logIn } from './log-in.ts';

/** The desktop edition with the owner logged in, once it can work without the server. */
export async function startSynchronisedHost(options: HostOptions): Promise<DesktopHost> {
  const host = await startDesktopHost(options);
  await logIn(host.page);
  // Synchronisation goes on after the login, so the page is asked again until its local record
  // exists, for up to 30 seconds.
  await expect.poll(() => host.page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  return host;
}

/** By the sidebar's menu, which the counter folds away. */
export async function openSettings(page: Page, menu: 'Empresa' | 'Conta', tab: string): Promise<void> {
  await expectInside(page);
  const unfold = page.getByRole('button', { name: 'Abrir menu' });
  // The button shows only while the menu is folded, so an open menu is left alone.
  if (await unfold.isVisible()) await unfold.click();
  await page.locator('[data-sidebar-footer]').getByRole('button', { name: 'Configurações' }).click();
  await page.getByRole('menuitem', { name: menu }).click();
  await page.getByRole('tab', { name: tab }).click();
}

export async function choose(select: Locator, option: string): Promise<void> {
  await select.click();
  // The options are looked up on the whole page, not inside the select. The exact name keeps a
  // longer one from matching too.
  await select.page().getByRole('option', { name: option, exact: true }).click();
}
