import { expect, type Locator } from '@playwright/test';

/** Lets `item` go in the middle of `place`, of which a part must be on the screen. */
export async function dragByMouse(item: Locator, place: Locator, button?: 'middle'): Promise<void> {
  const { mouse } = item.page();
  const [from, to] = [await gripOf(item), await middleOf(place)];
  await mouse.move(from.x, from.y);
  await mouse.down({ button });
  await mouse.move(from.x + 10, from.y + 10, { steps: 2 });
  await mouse.move(to.x, to.y, { steps: 5 });
  await mouse.up({ button });
}

/** With a finger that first rests on the item. The browser needs `hasTouch`. */
export async function dragByTouch(item: Locator, place: Locator): Promise<void> {
  const page = item.page();
  const [from, to] = [await gripOf(item), await middleOf(place)];
  const screen = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', from);
  await expect(item).toHaveAttribute('data-dragging');
  await touch('touchMove', { x: (from.x + to.x) / 2, y: from.y });
  await touch('touchMove', to);
  await touch('touchEnd');
  await screen.detach();
}

/** Near the upper left corner, where no button lies. */
async function gripOf(item: Locator) {
  await item.scrollIntoViewIfNeeded();
  const { x, y } = await boxOf(item);
  return { x: x + 12, y: y + 12 };
}

/** Of the part that lies inside the window. */
async function middleOf(place: Locator) {
  const { x, y, width, height } = await boxOf(place);
  const [innerWidth, innerHeight] = await place.page().evaluate(() => [window.innerWidth, window.innerHeight]);
  return {
    x: (Math.max(x, 0) + Math.min(x + width, innerWidth)) / 2,
    y: (Math.max(y, 0) + Math.min(y + height, innerHeight)) / 2,
  };
}

async function boxOf(control: Locator) {
  const box = await control.boundingBox();
  if (!box) throw new Error('The control is not on the screen.');
  return box;
}
