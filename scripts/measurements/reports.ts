import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { limits, report, timesOf } from './frame/report.ts';
import { measureWithServer } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// The owner looks at the last month, then at the whole year, and looks for a product and a customer.
const DEFAULT_PERIOD = 1000;
const WHOLE_YEAR = 3000;

await measureWithServer(await startLargeShop(), async (page) => {
  const openTab = (name: string) => page.getByRole('tab', { name }).click();
  const untilShown = (selector: string, act: () => Promise<unknown>) => timeUntilShown(page, { selector }, act);

  /** Until the year's figure has taken the place of the month's. */
  const yearIn = async (label: string) => {
    const card = page.getByLabel(label, { exact: true });
    const ofMonth = await card.textContent();
    return timesOf(async () => {
      await page.getByLabel('Data inicial').fill(addDays(todaySaoPaulo(), -365));
      await page.waitForFunction(
        ([name, text]) => document.querySelector(`[aria-label="${name}"]`)?.textContent !== text,
        [label, ofMonth] as const,
      );
    });
  };

  /** A list is drawn together with the letter that narrows it. */
  const keysIn = async (label: string) => {
    await page.getByRole('searchbox', { name: label }).click();
    const times: number[] = [];
    for (const typed of ['a', 'ar', 'arr']) {
      const narrowed = `[aria-label="${label}"][value="${typed}"]`;
      times.push(await untilShown(narrowed, () => page.keyboard.press(typed.slice(-1))));
    }
    return times;
  };

  await page.waitForLoadState('networkidle');
  await page.getByRole('button', { name: 'Financeiro' }).click();
  const openReports = () => page.getByRole('link', { name: 'Relatórios' }).click();
  report(
    'Do menu às vendas do mês',
    [await untilShown('[aria-label="Total no período"]', openReports)],
    DEFAULT_PERIOD,
  );
  report('Vendas do ano', await yearIn('Total no período'), WHOLE_YEAR);

  const openAnalysis = () => openTab('Análise operacional');
  const figures = '[aria-label="Receita Bruta"]';
  report('Da aba à análise do mês', [await untilShown(figures, openAnalysis)], DEFAULT_PERIOD);
  await page.waitForLoadState('networkidle');
  report('Análise do ano', await yearIn('Receita Bruta'), WHOLE_YEAR);
  await page.waitForLoadState('networkidle');
  console.log(`  ${await page.getByText(/produtos · página/).textContent()}`);

  report('Tecla na busca de produtos', await keysIn('Buscar produto'), limits.key);
  report('Tecla na busca de clientes', await keysIn('Buscar cliente'), limits.key);
  await page.getByRole('searchbox', { name: 'Buscar produto' }).fill('');
  const sort = () => page.getByRole('button', { name: 'Margem' }).first().click();
  report('Do clique à nova ordem', [await untilShown('th[aria-sort]:last-child', sort)], limits.key);

  const notes = await untilShown('[aria-label="Autorizadas"]', () => openTab('Fiscal'));
  report('Da aba às notas fiscais', [notes], DEFAULT_PERIOD);
});
