import { expect, type Page } from '@playwright/test';

/** The users of the demonstration business. */
export type DemoUser = 'demo' | 'gerente' | 'caixa' | 'novo';

/** Opens the system in a browser and logs in. */
export async function openAs(page: Page, user: DemoUser): Promise<void> {
  await page.goto('');
  await logIn(page, user);
}

/** From the login page into the system. */
export async function logIn(page: Page, user: DemoUser = 'demo'): Promise<void> {
  await submitLogin(page, user);
  await expectInside(page);
}

export async function submitLogin(page: Page, user: DemoUser): Promise<void> {
  await page.getByLabel('Usuário, e-mail ou CPF').fill(user);
  await page.getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
}

/** The navigation is there, be it behind a dialog or folded away. */
export async function expectInside(page: Page): Promise<void> {
  const firstMenu = page.getByRole('link', { name: 'Vender', includeHidden: true }).first();
  // A login loads the page twice and waits for several answers in a row.
  await expect(firstMenu).toBeAttached({ timeout: 30_000 });
}
