import { apiAs } from '../../testing/browser/api.ts';
import { searchBox } from '../../testing/browser/counter.ts';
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
