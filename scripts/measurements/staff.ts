import type { Page } from '@playwright/test';
import { lojaGrande } from '../../server/demo/loja-grande/loja-grande.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { logIn as logInAtServer } from '../../testing/server-session.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { report, timesOf } from './frame/report.ts';
import { askedEdition, measureWithServer } from './frame/station.ts';
import { installStopwatch, timeUntilShown } from './frame/stopwatch.ts';

// Pay day for someone who sold everything: a week of commissions is open, a year of them is paid.
const TO_OPEN = 1000;
const TO_UNFOLD = 300;
const TO_TICK = 100;
const TO_REGISTER = 30_000;

const shop = await startLargeShop();

await measureWithServer(shop, async (page) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const untilShown = (selector: string, act: () => Promise<unknown>) => timeUntilShown(page, { selector }, act);

  await page.getByRole('link', { name: 'Colaboradores' }).click();
  await page.getByRole('heading', { name: 'Colaboradores' }).waitFor();
  const rows = await untilShown('[role=tabpanel] li', () => button('Pagamentos').click());
  report('Do clique aos valores a pagar', [rows], TO_OPEN);

  const pay = () => button('Pagar / Ver cálculo').first().click();
  report('Do clique ao cálculo', [await untilShown('[role=dialog] button[aria-expanded]', pay)], TO_OPEN);
  const unfold = () => button(/^Comissões de produtos/).click();
  report('Das comissões às suas linhas', [await untilShown('[role=dialog] [role=checkbox]', unfold)], TO_UNFOLD);
  const lines = await page.getByRole('dialog').getByRole('listitem').first().getAttribute('aria-setsize');
  console.log(`  Linhas a pagar: ${lines}`);

  const ticks: number[] = [];
  for (let count = 1; count <= 5; count++) {
    const tick = () => page.getByRole('checkbox', { checked: true }).first().click();
    ticks.push(
      await timeUntilShown(page, { selector: '[role=dialog] [role=checkbox][aria-checked=false]', count }, tick),
    );
  }
  report('Da marcação aos totais', ticks, TO_TICK);

  await button('Marcar todos').last().click();
  await button(/^Registrar pagamento de/).click();
  const register = async () => {
    await button('Confirmar pagamento').click();
    await page.getByText('Pagamento registrado!').waitFor({ timeout: 120_000 });
  };
  report('Registro de todas as linhas', await timesOf(register), TO_REGISTER);

  await page.getByRole('tab', { name: 'Valores pagos' }).click();
  const receipt = await untilShown('[role=dialog] [data-page-scroll] li', () => button('Comprovante').first().click());
  report('Do clique ao comprovante', [receipt], TO_OPEN);
  await page.keyboard.press('Escape');

  // With the same lines open again, the member looks at them.
  await button('Cancelar').first().click();
  await button('Confirmar cancelamento').click();
  await page.getByText('Pagamento cancelado').waitFor({ timeout: 30_000 });
  // The desktop edition has one window, in which the owner is logged in.
  if (askedEdition === 'browser') {
    report('Do menu aos próprios recebimentos', [await timeOwnEarnings(page)], TO_OPEN);
  }
});

async function timeOwnEarnings(station: Page): Promise<number> {
  const manager = await logInAtServer(shop.server, 'gerente', lojaGrande);
  await manager('POST', '/auth/salvar-ultima-empresa', { empresa_id: lojaGrande });
  const page = await station.context().browser()?.newPage();
  if (!page) throw new Error('O navegador foi fechado.');
  await page.goto(`${shop.address}/sistema/`);
  await logIn(page, 'gerente');
  await installStopwatch(page);
  const link = page.getByRole('link', { name: 'Meus Recebimentos' });
  const time = await timeUntilShown(page, { selector: 'main button[aria-expanded]' }, () => link.click());
  await page.close();
  return time;
}
