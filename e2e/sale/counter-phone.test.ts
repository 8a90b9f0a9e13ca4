import { apiAs } from '../../testing/browser/api.ts';
import { scan, searchBox, wakeCounter } from '../../testing/browser/counter.ts';
import { beans, choosePayment, lines, rice } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { tap } from '../../testing/browser/tap.ts';

test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

test('the payment names its total above the keyboard, which stays away after the sale', async ({ page, server }) => {
  await (await apiAs('demo', server))('POST', '/caixa/abertura', { valor: 0 });
  await openAs(page, 'demo', { path: 'pos' });
  const button = (name: string) => page.getByRole('button', { name });
  await searchBox(page).tap();
  await page.keyboard.type('arroz');
  await page.getByRole('option', { name: /Arroz Branco/ }).tap();
  await tap(button('Pagamento'));
  await expect(page.getByLabel('Total a pagar')).toHaveText('R$ 27,90');
  await tap(button('Continuar'));
  await expect(page.getByLabel('Valor recebido')).toBeFocused();
  await expect(page.getByLabel('Total a pagar')).toBeInViewport();
  await page.keyboard.type('5000');
  await tap(button('Finalizar'));
  await tap(button('Não'));
  await tap(button('Não Imprimir'));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(searchBox(page)).not.toBeFocused();
  await expect(page.getByRole('navigation', { name: 'Menu' })).toBeVisible();
});

test.describe('at a till with a touch screen and keys', () => {
  test.use({ viewport: { width: 1024, height: 768 } });

  test('scans need no tap and leave no keyboard, and typed cash chooses no other method', async ({ page, server }) => {
    await (await apiAs('demo', server))('POST', '/caixa/abertura', { valor: 0 });
    await openAs(page, 'demo', { path: 'pos' });
    await expect(searchBox(page)).toBeAttached();
    await page.keyboard.press('Shift');
    await expect(page.getByTestId('idle-overlay')).toBeHidden();
    await scan(page, rice);
    await expect(lines(page)).toHaveCount(1);
    await expect(searchBox(page)).not.toBeFocused();

    await page.keyboard.press('F8');
    await expect(page.getByLabel('Pesquisar produto')).toBeVisible();
    await page.keyboard.type(`${beans}\n`);
    await tap(page.getByRole('button', { name: 'Adicionar' }));
    await expect(lines(page)).toHaveCount(2);

    // The weight is begun before its dialog is there, and the next article is no part of it.
    await page.keyboard.type('101\n1');
    await expect(page.getByLabel('Digite o Peso')).toHaveValue('0.001');
    await scan(page, beans, Date.now() + 500);
    await page.keyboard.type(',5\n');
    await expect(lines(page)).toHaveText([/Arroz/, /Feijão/, /Banana.*1,5 kg/]);

    await choosePayment(page, 'Dinheiro');
    const received = page.getByLabel('Valor recebido');
    await expect(received).toBeVisible();
    await expect(received).not.toBeFocused();
    await page.keyboard.type('5000');
    await expect(received).toHaveValue('50,00');
  });
});

test.describe('on a small laptop, enlarged by half', () => {
  test.use({ viewport: { width: 728, height: 333 }, hasTouch: false, isMobile: false });

  test('a line of the sale has room beside keys and total', async ({ page, server }) => {
    await (await apiAs('demo', server))('POST', '/caixa/abertura', { valor: 0 });
    await openAs(page, 'demo', { path: 'pos' });
    await wakeCounter(page);
    await scan(page, rice);
    const line = page.getByRole('listitem').filter({ hasText: 'Arroz Branco' });
    await line.hover();
    await expect(line).toBeInViewport({ ratio: 0.9 });
  });
});
