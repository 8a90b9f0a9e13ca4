import type { CDPSession, Locator, Page } from '@playwright/test';
import type { VendaPayload } from '../../src/renderer/sale/venda-payload-record.ts';
import { expect } from './fixtures.ts';
import { type DemoUser, openAs } from './log-in.ts';

/** Begins at the empty cart, with an open register and the focus in the search box. */
export async function openCounter(page: Page, user: DemoUser = 'demo', company?: string): Promise<void> {
  await openAs(page, user, { company, registerOpen: true });
  await wakeCounter(page);
}

/** Answers the question that a closed register asks, with R$ 100,00 in the drawer. */
export async function openRegister(page: Page): Promise<void> {
  await answerRegisterQuestion(page, 'Enter');
  await expect(page.getByLabel('Valor inicial em caixa')).toBeFocused();
  await page.keyboard.type('10000\n');
  await expect(page.getByText('Caixa aberto!')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** For whoever isn't here to sell: the register stays closed. */
export async function dismissRegisterCheck(page: Page): Promise<void> {
  await answerRegisterQuestion(page, 'Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

async function answerRegisterQuestion(page: Page, key: 'Enter' | 'Escape'): Promise<void> {
  // In the desktop edition the question waits for the first synchronisation.
  await expect(page.getByRole('button', { name: 'Abrir Novo Caixa' })).toBeFocused({ timeout: 30_000 });
  // An Enter right after that of the login would be its second press. Another key in between tells that it is meant.
  await page.keyboard.press('Shift');
  await page.keyboard.press(key);
}

/** Does no harm to a counter that is awake. */
export async function wakeCounter(page: Page): Promise<void> {
  await expect(searchBox(page)).toBeAttached();
  await page.keyboard.press('Shift');
  await expect(page.getByTestId('idle-overlay')).toBeHidden();
  await expect(searchBox(page)).toBeFocused();
}

/** The counter stays on the screen until the next one has been loaded. */
export async function leaveCounter(page: Page): Promise<void> {
  await page.getByRole('link', { name: 'Lembretes' }).click();
  await expect(page.getByRole('button', { name: 'Novo lembrete' })).toBeVisible();
}

export function searchBox(page: Page): Locator {
  return page.getByTestId('input-search-products');
}

export function scan(page: Page, code: string, at?: number): Promise<void> {
  return scanKeys(page, `${code}\n`, at);
}

/**
 * As a scanner does it: all keys at once, without waiting for the page. They bring their own time, so that their pace is the
 * same however busy the machine is; `page.clock` overrides that time unless it is paused. "\n" is Enter. One that
 * is pressed within a tenth of a second after the scan's own is taken for the scanner's second.
 */
export async function scanKeys(page: Page, keys: string, at = Date.now()): Promise<void> {
  const connecting = scanners.get(page) ?? page.context().newCDPSession(page);
  scanners.set(page, connecting);
  const scanner = await connecting;
  const presses = [...keys].map((key) =>
    key === '\n' ? { key: 'Enter', text: '\r', windowsVirtualKeyCode: 13 } : { key, text: key },
  );
  await Promise.all(
    presses.flatMap((press) => [
      scanner.send('Input.dispatchKeyEvent', { type: 'keyDown', timestamp: at / 1000, ...press }),
      scanner.send('Input.dispatchKeyEvent', { type: 'keyUp', timestamp: at / 1000, key: press.key }),
    ]),
  );
}

const scanners = new WeakMap<Page, Promise<CDPSession>>();

export async function pressWhenFocused(control: Locator, key = 'Enter'): Promise<void> {
  await expect(control).toBeFocused();
  await control.page().keyboard.press(key);
}

/** The sales that the page posts from now on. */
export function postedSales(page: Page): VendaPayload[] {
  const posted: VendaPayload[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/api/vendas')) posted.push(request.postDataJSON());
  });
  return posted;
}

/** No code is answered before the answered function is called. */
export async function holdLookUps(page: Page): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/api/produtos/barcode/*', (route) => released.then(() => route.continue()));
  return release;
}
