import type { Locator } from '@playwright/test';

/** At a hand's pace: a second tap on the same place within a moment is a double one. */
export async function tap(control: Locator): Promise<void> {
  await control.tap();
  await control.page().waitForTimeout(400);
}
