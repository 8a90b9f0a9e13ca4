import type { Locator, Page } from '@playwright/test';

export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

export const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });

/** From the table map, by the table's name. */
export async function openTable(page: Page, name: string): Promise<void> {
  const tiles = page.getByRole('list', { name: 'Mesas' });
  await tiles.getByRole('button', { name: new RegExp(`${name}(?!\\d)`, 'i') }).click();
}

/** In a table's details. */
export const comandaCard = (page: Page, text: string) =>
  page.getByRole('dialog').getByRole('listitem').filter({ hasText: text });

/** From the open product picker to the item step. */
export async function pickProduct(page: Page, name: string): Promise<void> {
  await page.getByLabel('Pesquisar produto').fill(name);
  await dialog(page, 'Consulta de Produto').getByText(name, { exact: true }).click();
}

/** From the item step to the summary. */
export function addToOrder(page: Page): Promise<void> {
  return page.getByRole('button', { name: /^Adicionar ao pedido/ }).click();
}

export const sendButton = (page: Page) => button(page, 'Enviar pedido para preparação');

/** The next such request waits until the answered function is called. */
export async function holdNext(page: Page, url: string): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(url, (route) => released.then(() => route.continue()), { times: 1 });
  return release;
}
