import type { Locator } from '@playwright/test';

/** At a hand's pace, which gives the page the time to show what the first click did. */
export async function doubleClick(control: Locator): Promise<void> {
  const page = control.page();
  const { x, y } = await centreOf(control);
  await page.mouse.move(x, y);
  for (const clickCount of [1, 2]) {
    await page.mouse.down({ clickCount });
    await page.mouse.up({ clickCount });
    await page.waitForTimeout(150);
  }
}

export async function centreOf(control: Locator): Promise<{ x: number; y: number }> {
  await control.click({ trial: true });
  const box = await control.boundingBox();
  if (!box) throw new Error('The control is not on the screen.');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}
