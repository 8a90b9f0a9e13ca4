import type { Page } from '@playwright/test';

export async function press(page: Page, ...keys: string[]): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
}

/** Each key is sent before the page has answered the one before it. Names of keys and numbers: "F2 1 Enter 5000". */
export async function typeBlind(page: Page, keys: string): Promise<void> {
  const presses = keys.split(' ').flatMap((word) => (/^\d+$/.test(word) ? [...word] : [word]));
  await Promise.all(presses.flatMap((key) => [page.keyboard.down(key), page.keyboard.up(key)]));
}

/** As a phone's keyboard types: it writes the whole word again with each letter, and tells of no keys. */
export async function compose(page: Page, word: string): Promise<void> {
  const keyboard = await page.context().newCDPSession(page);
  for (let end = 1; end <= word.length; end++) {
    const text = word.slice(0, end);
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
  }
  await keyboard.send('Input.insertText', { text: word });
}
