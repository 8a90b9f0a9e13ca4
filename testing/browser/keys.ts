import type { Page } from '@playwright/test';

export async function press(page: Page, ...keys: string[]): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
}

/** Each key is sent before the page has answered the one before it. Names of keys and numbers: "F2 1 Enter 5000". */
export async function typeBlind(page: Page, keys: string): Promise<void> {
  const presses = keys.split(' ').flatMap((word) => (/^\d+$/.test(word) ? [...word] : [word]));
  await Promise.all(presses.flatMap((key) => [page.keyboard.down(key), page.keyboard.up(key)]));
}
