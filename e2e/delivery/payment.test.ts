import type { Page } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import { diasDaSemana } from '../../server/settings/records/horarios-funcionamento.ts';
import type { DeliveryOrderCreated } from '../../src/renderer/delivery/storefront/api/public-order-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { compose } from '../../testing/browser/keys.ts';

test.use({ viewport: { width: 360, height: 740 }, hasTouch: true });

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Two chips to be picked up; R$ 68,00. */
async function takeChipsToCheckout(page: Page, payment: RegExp): Promise<void> {
  await putChipsInBag(page);
  await button(page, /Ver sacola/).click();
  await button(page, 'Aumentar Batata Frita com Queijo').click();
  await button(page, 'Continuar').click();
  if (await button(page, 'Entrar').count()) await button(page, 'Continuar sem conta').click();
  await choosePickupAndPayment(page, payment);
}

async function putChipsInBag(page: Page): Promise<void> {
  await button(page, /Batata Frita/).click();
  await button(page, /^Adicionar/)
    .last()
    .click();
}

async function choosePickupAndPayment(page: Page, payment: RegExp): Promise<void> {
  await page.getByRole('radio', { name: /Retirar na loja/ }).click();
  await button(page, /Escolher forma de pagamento/).click();
  await page.getByRole('radio', { name: payment }).click();
}

async function giveGuestData(page: Page): Promise<void> {
  await page.getByLabel('Nome').fill('Lia Prado');
  await page.getByLabel('Telefone').fill('19990010199');
  await page.keyboard.press('Enter');
}

test('a Pix order is made once, outlives a dead line, and leads on once it is paid', async ({
  page,
  context,
  server,
}) => {
  const shop = await apiAs('demo', server, bar);
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await takeChipsToCheckout(page, /Pix online/);
  await button(page, /Revisar pedido/).click();
  await giveGuestData(page);
  await page.getByLabel('CPF ou CNPJ obrigatório').fill('52998224725');
  await page.keyboard.press('Enter');
  await button(page, /Revisar pedido/).click();
  // A phone's back gesture leads from the review to the bag.
  await page.goBack();
  await button(page, /Revisar pedido/).click();

  const orders: DeliveryOrderCreated[] = [];
  let answerOrder = () => {};
  const isTappedAgain = new Promise<void>((resolve) => (answerOrder = resolve));
  // The answer is slow: an impatient customer taps again.
  await page.route('**/delivery/pedidos', async (route) => {
    const answer = await route.fetch();
    orders.push(await answer.json());
    await isTappedAgain;
    await route.fulfill({ response: answer });
  });
  await button(page, 'Fazer pedido').dblclick();
  await button(page, 'Fazendo pedido...').click({ force: true });
  answerOrder();
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();
  expect(orders).toMatchObject([{ status: 'aguardando_pagamento', valor_total_centavos: 6800 }]);

  // The phone has dropped the page while its customer was in the bank's app, and the store's link opens another.
  await page.close();
  page = await context.newPage();
  await page.addInitScript(() => Object.defineProperty(document, 'hidden', { value: true }));
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await button(page, 'Fechar').click();
  await page.getByRole('link', { name: 'Pagar com Pix' }).click();
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();

  await context.setOffline(true);
  await button(page, 'Ja paguei, verificar agora').click();
  await expect(page.getByText('Ainda não confirmou')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();
  await context.setOffline(false);
  await button(page, 'Confirmar pagamento').click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  expect(await shop('GET', `/delivery/pedidos/${orders[0]?.id}`)).toMatchObject({ status: 'novo' });

  // That page lay behind: the link leads to the order until its customer has seen it.
  page = await context.newPage();
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await putChipsInBag(page);
  await expect(button(page, /Ver sacola/)).toBeVisible();
});

test('an order whose answer is lost is made once, also by who loads the page again and changes it', async ({
  page,
  server,
}) => {
  const shop = await apiAs('demo', server, bar);
  const countOrders = async () => (await shop<unknown[]>('GET', '/delivery/pedidos')).length;
  const before = await countOrders();
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await takeChipsToCheckout(page, /Pix na hora/);
  await button(page, /Revisar pedido/).click();
  await giveGuestData(page);
  await page.route('**/api/delivery/pedidos', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Fazer pedido').click();
  await expect(page.getByText('Confirme com a loja antes de tentar de novo.')).toBeVisible();

  await page.unroute('**/api/delivery/pedidos');
  await page.reload();
  await button(page, /Ver sacola: 2 itens/).click();
  await button(page, 'Aumentar Batata Frita com Queijo').click();
  await button(page, 'Continuar').click();
  await button(page, 'Continuar sem conta').click();
  await button(page, /Pago na entrega/).click();
  await page.getByRole('radio', { name: /Pix online/ }).click();
  await button(page, /Revisar pedido/).click();
  await page.getByLabel('CPF ou CNPJ obrigatório').fill('52998224725');
  await page.keyboard.press('Enter');
  await button(page, /Revisar pedido/).click();
  await button(page, 'Fazer pedido').click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  await expect(page.getByText('antes da sua última mudança')).toBeVisible();
  expect(await countOrders()).toBe(before + 1);
  await page.goBack();
  await expect(button(page, /Batata Frita/).first()).toBeVisible();
  await expect(button(page, /Ver sacola/)).toBeHidden();
});

test('a declined card keeps its fields, and a good one is kept for the next time', async ({ page, server }) => {
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await button(page, 'Entrar').click();
  await page.getByLabel('Telefone').fill('19990010103');
  await page.getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(button(page, /Débora/)).toBeVisible();
  await takeChipsToCheckout(page, /Crédito online/);
  await button(page, /Revisar pedido/).click();
  await button(page, 'Fazer pedido').click();

  const field = (name: string) => page.getByRole('textbox', { name });
  await field('Nome no cartao').focus();
  await compose(page, 'debora salles');
  await field('Numero do cartao').fill('4529 0000 1111 2228');
  await field('Mes').fill('07');
  await field('Ano').fill('2035');
  await field('CVV').fill('123');
  await page.keyboard.press('Enter');
  await expect(page.getByText('O banco recusou este cartão.')).toBeVisible();
  await button(page, 'Entendi').click();
  await expect(field('CVV')).toHaveValue('123');
  await field('Numero do cartao').fill('4111 1111 1111 1111');
  // The next page is long in coming.
  await page.route('**/rastreamento/**', (route) => route.fulfill({ status: 204 }), { times: 1 });
  await button(page, 'Pagar com cartao').click();
  await expect(page.getByRole('heading', { name: 'Pedido feito!' })).toBeVisible();
  await expect(page.getByRole('button')).toHaveCount(0);
  await page.getByRole('link', { name: 'Ver o pedido' }).click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))).not.toMatch(
    /debora salles|1111/i,
  );

  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await button(page, 'Adicionar à sacola').first().click();
  await button(page, 'Continuar').click();
  await choosePickupAndPayment(page, /Crédito online/);
  await button(page, /Revisar pedido/).click();
  await button(page, 'Fazer pedido').click();
  await expect(button(page, /VISA final 1111 DEBORA SALLES/)).toHaveAttribute('aria-pressed', 'true');
  await button(page, 'Pagar com cartao').click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
});

test('an expired coupon and a store that has closed say why, and the bag stays', async ({ page, server }) => {
  const shop = await apiAs('demo', server, bar);
  await page.goto(`${server}/sistema/delivery/tamarindo`);
  await takeChipsToCheckout(page, /Dinheiro/);
  await button(page, /Cupom de desconto/).click();
  await page.getByLabel('Código do cupom').fill('abertura');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Este cupom venceu.')).toBeVisible();
  await button(page, 'Entendi').click();

  await button(page, /Cupom de desconto/).click();
  await page.getByLabel('Código do cupom').fill('tamarindo10');
  await page.keyboard.press('Enter');
  await expect(page.getByText('R$ 61,20').first()).toBeVisible();
  await page.goBack();
  await button(page, 'Diminuir Batata Frita com Queijo').click();
  await button(page, 'Continuar').click();
  await button(page, 'Continuar sem conta').click();
  await expect(button(page, /Tem um cupom\?/)).toBeVisible();

  await button(page, /Revisar pedido/).click();
  await giveGuestData(page);
  await page.getByLabel('Valor pago').fill('30');
  await expect(button(page, 'Confirmar troco')).toBeDisabled();
  await page.getByLabel('Valor pago').fill('100,00');
  await button(page, 'Confirmar troco').click();
  for (const dia_semana of diasDaSemana) {
    await shop('POST', '/empresa/horarios-funcionamento', { dia_semana, fechado: true });
  }
  await button(page, 'Fazer pedido').click();
  await expect(page.getByText('A loja está fechada agora e não pode receber')).toBeVisible();
  await expect(page.getByText('Os pedidos voltam assim que a loja abrir.')).toBeAttached();
  await button(page, 'Entendi').click();
  await expect(page.getByText(/Troco para R\$\s100,00/).last()).toBeVisible();
  await button(page, 'Alterar pedido').click();
  await expect(page.getByText('Itens (1)')).toBeVisible();
});
