import type { Page } from '@playwright/test';

/**
 * A phone's way back, where something stays open beneath: the page returns to the history entry that the next way back uses up, for
 * which no hand is too quick.
 */
export async function goBackWithin(page: Page): Promise<void> {
  await page.goBack();
  await page.waitForFunction(() => history.state?.isBackStep);
}
