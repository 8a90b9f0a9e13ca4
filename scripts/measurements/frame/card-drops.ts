import type { Page } from '@playwright/test';
import { timeUntilShown } from './stopwatch.ts';

export const CARD = 'main [data-card]';
const COLUMN = 'main [data-drop-place]';

/** From letting a card go in the column beside its own until it stands there; then back, and so on. */
export async function timeCardDrops(page: Page, rounds: number, card = page.locator(CARD).first()): Promise<number[]> {
  const moved = `[data-card="${await card.getAttribute('data-card')}"]`;
  const drops: number[] = [];
  await card.focus();
  while (drops.length < rounds) {
    const isBack = drops.length % 2 === 1;
    const column = page.locator(COLUMN, { has: page.locator(moved) });
    await column.evaluate((from) => from.setAttribute('data-left', ''));
    await liftFocused(page, `${moved}[data-dragging]`);
    await page.keyboard.press(isBack ? 'ArrowLeft' : 'ArrowRight');
    await page.locator(`${COLUMN}[data-over]:not([data-left])`).waitFor();
    const dropped = { selector: `${COLUMN}:not([data-left]) ${moved}` };
    drops.push(await timeUntilShown(page, dropped, () => page.keyboard.press('Space')));
    await page.locator('[data-left]').evaluate((from) => from.removeAttribute('data-left'));
    await page.waitForLoadState('networkidle');
    await page.locator(moved).focus();
  }
  return drops;
}

/** Takes the focused card up by keyboard; `lifted` finds it then. */
export async function liftFocused(page: Page, lifted: string): Promise<void> {
  await page.keyboard.press('Space');
  await page.locator(lifted).waitFor();
  // The drag listens to the arrows a moment after it has begun.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 50)));
}
