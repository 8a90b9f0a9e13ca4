import type { Locator } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { tap } from '../../testing/browser/tap.ts';

test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

async function reachByKeys(control: Locator): Promise<void> {
  const { keyboard } = control.page();
  await control.waitFor();
  await expect(async () => {
    for (let keys = 0; keys < 25; keys++) {
      if (await control.evaluate((element) => element === document.activeElement)) return;
      await keyboard.press('Tab');
    }
    throw new Error(`No Tab leads to ${control}.`);
  }).toPass({ timeout: 10_000 });
}

const hands = {
  touch: {
    press: tap,
    type: async (field: Locator, text: string) => {
      await tap(field);
      await field.page().keyboard.type(text);
    },
  },
  keyboard: {
    press: async (control: Locator) => {
      await reachByKeys(control);
      await control.page().keyboard.press('Enter');
    },
    type: async (field: Locator, text: string) => {
      await reachByKeys(field);
      await field.page().keyboard.type(text);
    },
  },
};

for (const [hand, { press, type }] of Object.entries(hands)) {
  test(`a guest orders for delivery by ${hand}, and everyone is told the same total`, async ({
    page,
    browser,
    server,
  }) => {
    const operator = await browser.newPage({ viewport: { width: 1366, height: 768 }, isMobile: false });
    await openAs(operator, 'demo', { company: bar, path: 'lembretes' });
    const deliveryMenu = operator.getByRole('link', { name: /^Delivery/ });
    const shop = await apiAs('demo', server, bar);
    const readOrders = () => shop<DeliveryOrder[]>('GET', '/delivery/pedidos');
    const waiting = (await readOrders()).filter(({ status }) => status === 'novo').length;
    await expect(deliveryMenu).toHaveText(`Delivery${waiting}`);

    const button = (name: string | RegExp) => page.getByRole('button', { name });
    const total = page.getByText(/^R\$\s51,10$/);
    await page.goto('delivery/tamarindo');
    await type(page.getByLabel('Buscar no cardápio'), 'marmita');
    await press(button(/^Marmita da Casa/));
    await press(button(/^Adicionar$/));
    await expect(page.getByText('Escolha tamanho pra continuar')).toBeVisible();
    await press(page.getByRole('radio', { name: /^Média/ }));
    await press(button(/^Adicionar R/));
    await press(button('Limpar busca'));
    await press(button(/Espeto com Chope/));
    await press(button(/^Adicionar R/));
    await expect(page.locator('body > [aria-live]'), 'screen readers tell it').toHaveText('2 itens na sacola');

    await press(button(/^Ver sacola: 2 itens/));
    await press(button('Continuar'));
    await press(button('Continuar sem conta'));
    await press(button(/^Adicionar endereço/));
    await type(page.getByLabel('CEP'), '13024210');
    await expect(page.getByLabel('Rua')).toHaveValue('Rua das Acácias');
    await type(page.getByRole('textbox', { name: 'Número' }), '120');
    await press(button('Usar este endereço'));
    await press(button(/^Escolher forma de pagamento/));
    await press(page.getByRole('radio', { name: /^Dinheiro/ }));
    await press(button(/^Cupom de desconto/));
    await type(page.getByLabel('Código do cupom'), 'tamarindo10');
    await press(button('Aplicar cupom'));
    await expect(total.last()).toBeVisible();

    await press(button(/^Revisar pedido/));
    await type(page.getByLabel('Nome'), 'Lia Prado');
    await type(page.getByLabel('Telefone'), '19998765432');
    await press(button('Continuar'));
    await type(page.getByLabel('Valor pago'), '60');
    await press(button('Confirmar troco'));
    await expect(page.getByRole('dialog', { name: 'Revise o seu pedido' }).filter({ has: total })).toBeVisible();
    await press(button('Fazer pedido'));

    await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
    await expect(total).toBeVisible();
    await expect(deliveryMenu).toHaveText(`Delivery${waiting + 1}`);
    expect((await readOrders()).find(({ cliente_nome }) => cliente_nome === 'Lia Prado')).toMatchObject({
      valor_total_centavos: 5110,
      status: 'novo',
    });
  });
}

test('a menu that lacks a script is loaded anew, so that its products open', async ({ page }) => {
  let pages = 0;
  page.on('domcontentloaded', () => pages++);
  await page.route('**/storefront-sheets-*.js', (script) => (pages < 2 ? script.abort() : script.continue()));
  await page.goto('delivery/tamarindo');
  await expect.poll(() => pages).toBe(2);
  await tap(page.getByRole('button', { name: /^Marmita da Casa/ }));
  await expect(page.getByRole('dialog', { name: 'Marmita da Casa' })).toBeVisible();
});

test('the way back leads from the bag to the same place in the menu, and from a search to all of it', async ({
  page,
}) => {
  const button = (name: RegExp) => page.getByRole('button', { name });
  const search = page.getByLabel('Buscar no cardápio');
  const lastDish = page.getByRole('main').getByRole('listitem').last();
  await page.goto('delivery/tamarindo');
  await tap(button(/Batata Frita/));
  await tap(button(/^Adicionar/).last());
  await lastDish.scrollIntoViewIfNeeded();
  await tap(button(/^Ver sacola/));
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(lastDish).toBeInViewport();

  await search.fill('a');
  await lastDish.scrollIntoViewIfNeeded();
  await page.goBack();
  await expect(search).toHaveValue('');
  await expect(search).toBeInViewport();
});

test('a finger pulls a product away, but not from a little way', async ({ page }) => {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: points.map((y) => ({ x: 180, y })) });
  const pull = async (distance: number) => {
    await touch('touchStart', 300);
    await touch('touchMove', 300 + distance / 2);
    await touch('touchMove', 300 + distance);
    await touch('touchEnd');
  };

  await page.goto('delivery/tamarindo');
  await tap(page.getByRole('button', { name: /^Marmita da Casa/ }));
  const sheet = page.getByRole('dialog', { name: 'Marmita da Casa' });
  await expect(sheet).toBeVisible();
  await pull(100);
  await expect(sheet).not.toHaveAttribute('style', /translateY/);
  await expect(sheet).toBeVisible();
  await pull(120);
  await expect(sheet).toBeHidden();
});

test('the focus stays with whoever orders by keys when a line goes and when the store refuses', async ({ page }) => {
  const { press, type } = hands.keyboard;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.route('**/pedidos', (route) => route.fulfill({ status: 409, json: {} }));
  await page.goto('delivery/tamarindo');
  for (const name of [/^Batata Frita/, /Espeto com Chope/]) {
    await press(button(name).first());
    await press(button(/^Adicionar R/));
  }
  await press(button(/^Ver sacola/));
  await press(button(/^Remover Batata Frita/));
  await expect(page.getByRole('dialog', { name: 'Sua sacola' })).toBeFocused();

  await press(button('Continuar'));
  await press(button('Continuar sem conta'));
  await press(button(/^Cupom de desconto/));
  await type(page.getByLabel('Código do cupom'), 'nenhum');
  await press(button('Aplicar cupom'));
  await press(button('Entendi'));
  await expect(button(/^Cupom de desconto/)).toBeFocused();

  await press(page.getByRole('radio', { name: /^Retirar/ }));
  await press(button(/^Escolher forma de pagamento/));
  await press(page.getByRole('radio', { name: /^Cartão de débito/ }));
  await press(button(/^Revisar pedido/));
  await type(page.getByLabel('Nome'), 'Lia Prado');
  await type(page.getByLabel('Telefone'), '19998765432');
  await press(button('Continuar'));
  await press(button('Fazer pedido'));
  await press(button('Entendi'));
  await expect(button('Fazer pedido')).toBeFocused();
});
