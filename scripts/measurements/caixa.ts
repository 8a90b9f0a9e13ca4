import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { heading, report } from './frame/report.ts';
import { openStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a cashier waits on the closing screen, which is not available without the server.
const ROUNDS = 5;
const LIMIT = 500;
const balance = 'output[aria-label^="Saldo"]:not([data-seen])';

const page = await openStation(await startLargeShop());
heading('Fechamento de caixa');
const openings: number[] = [];
const days: number[] = [];

for (let round = 1; round <= ROUNDS; round++) {
  const link = page.getByRole('link', { name: 'Fechamento de Caixa' });
  openings.push(await timeUntilShown(page, { selector: balance }, () => link.click()));

  await page.locator(balance).evaluate((shown) => shown.setAttribute('data-seen', ''));
  const field = page.getByLabel('Filtrar por dia:');
  days.push(
    await timeUntilShown(page, { selector: balance }, async () => {
      await field.press('Shift');
      await field.fill(addDays(todaySaoPaulo(), -round));
    }),
  );
  await page.goBack();
}
report('Do menu ao saldo do turno', openings, LIMIT);
report('Da data ao saldo de um dia passado', days, LIMIT);
