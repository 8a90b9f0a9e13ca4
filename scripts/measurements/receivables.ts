import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureWithServer } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long it takes to find a debtor's open sales.
const ROUNDS = 5;

await measureWithServer(await startLargeShop(), async (page) => {
  await page.waitForLoadState('networkidle');
  await page.getByRole('button', { name: 'Financeiro' }).click();
  await page.getByRole('link', { name: 'Relatórios' }).click();
  const open = () => page.getByRole('tab', { name: 'Contas a Receber' }).click();
  const list = await timeUntilShown(page, { selector: 'main tbody tr' }, open);
  const debtors = page.locator('main tbody tr');
  report(`Da aba à lista de ${await debtors.count()} devedores`, [list], limits.screen);

  const dialogs: number[] = [];
  for (let place = 0; place < ROUNDS; place++) {
    dialogs.push(await timeUntilShown(page, { selector: '[role=dialog] article' }, () => debtors.nth(place).click()));
    await page.keyboard.press('Escape');
  }
  report('Do clique às vendas pendentes', dialogs, limits.screen);
});
