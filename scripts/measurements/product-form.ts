import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { longestStall, timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits for a product's form, and while typing in it.
const ROUNDS = 10;
const FILLED_NAME = '[role="dialog"] input[aria-required]:not([value=""])';

const shop = await startLargeShop();
await measureAtStation(shop, async (page) => {
  await page.getByRole('link', { name: 'Produtos', includeHidden: true }).dispatchEvent('click');
  const editButtons = page.getByRole('button', { name: 'Editar', exact: true });
  const openings: number[] = [];
  const stalls: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await editButtons.nth(round).waitFor();
    openings.push(await timeUntilShown(page, { selector: FILLED_NAME }, () => editButtons.nth(round).click()));
    const [stall] = await Promise.all([
      longestStall(page, 1000),
      page.keyboard.type(' de primeira linha', { delay: 40 }),
    ]);
    stalls.push(stall);
    await page.keyboard.press('Escape');
  }

  report('Do clique ao formulário do produto preenchido', openings, limits.screen);
  report('Maior travada ao digitar o nome', stalls, limits.key);
});
