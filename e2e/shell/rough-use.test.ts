import type { Locator, Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { openCounter, postedSales, scan } from '../../testing/browser/counter.ts';
import { beans, choosePayment, lines, pickCustomer, rice } from '../../testing/browser/counter-flows.ts';
import { centreOf, doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a double click at the counter does one thing, but steps a quantity twice', async ({ page }) => {
  const sales = postedSales(page);
  await openCounter(page);
  for (const code of [rice, beans, ean13(1009)]) await scan(page, code);
  await expect(lines(page)).toHaveCount(3);

  await doubleClick(button(page, 'Remover').first());
  await expect(lines(page)).toHaveCount(2);
  await doubleClick(button(page, 'Aumentar').first());
  await expect(lines(page).first()).toContainText('25,47');
  await button(page, 'Remover').first().click();
  await button(page, 'Remover').first().click();
  await expect(lines(page), 'two clicks in one place are no double click').toHaveCount(0);

  await scan(page, rice);
  await expect(lines(page)).toHaveCount(1);
  await doubleClick(page.getByRole('button', { name: /^Pagamento/ }));
  await dialog(page, 'Pagamento').getByRole('button', { name: 'Cartão de débito' }).click();
  await doubleClick(button(page, 'Continuar (Enter)'));
  await expect(button(page, 'Finalizar (F2)')).toBeEnabled();
  expect(sales).toEqual([]);
});

test('a double click closes no form that it has opened or uncovered', async ({ page }) => {
  await openCounter(page);
  await doubleClick(button(page, 'Clientes'));
  await typeCustomerWithAddress(page);
  await doubleClick(button(page, 'Adicionar endereço'));
  await expect(dialog(page, 'Novo Cliente').getByRole('listitem')).toHaveText([/Rua Um/]);

  await page.goto('lembretes');
  await doubleClick(button(page, 'Novo lembrete'));
  await expect(page.getByRole('dialog')).toBeVisible();
  await button(page, 'Novo lembrete', true).click({ force: true });
  await expect(page.getByRole('dialog'), 'a new click in the same place counts').toBeHidden();
});

test('a dialog whose script is missing leaves the page alone, and opens once it is there', async ({ page }) => {
  await openAs(page, 'demo');
  await page.goto('colaboradores');
  await page.route('**/staff-payments-modal-*.js', (script) => script.abort());
  await button(page, 'Pagamentos').click();
  await expect(page.getByText('Não foi possível abrir')).toBeVisible();

  const search = page.getByPlaceholder('Buscar colaboradores...');
  const { width = 0 } = (await search.boundingBox()) ?? {};
  await search.click({ position: { x: width - 40, y: 20 } });
  await expect(search, 'what lies under a toast can be pressed').toBeFocused();

  await button(page, 'Pagamentos').click();
  await expect(button(page, 'Recarregar')).toBeVisible();
  await page.unrouteAll();
  // Some browsers ask for a script that has failed again only in a new page.
  await Promise.all([page.waitForEvent('domcontentloaded'), button(page, 'Recarregar').click()]);
  await button(page, 'Pagamentos').click();
  await expect(dialog(page, 'Pagamentos ao Colaborador')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true });

  test('a double tap registers no unfinished customer', async ({ page }) => {
    await openAs(page, 'demo');
    await page.getByRole('link', { name: 'Vender' }).tap();
    await button(page, 'Clientes').click();
    await typeCustomerWithAddress(page);

    const { x, y } = await centreOf(button(page, 'Adicionar endereço'));
    const screen = await page.context().newCDPSession(page);
    // The taps bring their own time, so that their pace is the same however busy the machine is.
    const start = Date.now() / 1000;
    for (const timestamp of [start, start + 0.15]) {
      await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp });
      await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
      await expect(dialog(page, 'Novo endereço')).toBeHidden();
    }
    await page.getByRole('button', { name: 'Informações Básicas' }).click();
    await expect(dialog(page, 'Novo Cliente').getByLabel('Nome do Cliente')).toHaveValue('Lia Sampaio');
    await expect(button(page, 'Criar Cliente')).toBeEnabled();
  });

  test('the second tap on what is leaving presses nothing beneath it', async ({ page }) => {
    await openAs(page, 'demo', { path: 'lembretes' });
    await page.evaluate(() => {
      for (const name of ['Aceitar', 'Fechar aviso']) {
        const added = document.body.appendChild(document.createElement('button'));
        Object.assign(added, { textContent: name, style: 'position: fixed; inset: 300px 100px; z-index: 99' });
        added.addEventListener('click', () => added.classList.add('pressed'));
      }
    });
    const screen = await page.context().newCDPSession(page);
    const touch = (type: 'touchStart' | 'touchEnd', timestamp: number) =>
      screen.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: type === 'touchStart' ? [{ x: 195, y: 420 }] : [],
        timestamp,
      });
    const start = Date.now() / 1000;
    await touch('touchStart', start);
    await touch('touchEnd', start);
    await expect(button(page, 'Fechar aviso')).toHaveClass('pressed');
    await touch('touchStart', start + 0.15);
    await button(page, 'Fechar aviso').evaluate((leaving) => leaving.remove());
    await touch('touchEnd', start + 0.2);
    await page.waitForTimeout(200);
    await expect(button(page, 'Aceitar')).not.toHaveClass('pressed');
  });
});

test('an amount that is clicked into is typed anew, and the year 27 is no due date', async ({ page }) => {
  const sales = postedSales(page);
  await openCounter(page);
  await scan(page, rice);
  await expect(lines(page)).toHaveCount(1);
  await choosePayment(page, 'Dinheiro');
  const received = page.getByLabel('Valor recebido');
  await received.fill('0');
  await received.click();
  await page.keyboard.type('50000');
  await expect(received).toHaveValue('500,00');
  const { width = 0 } = (await received.boundingBox()) ?? {};
  const digits = { position: { x: width - 40, y: 20 } };
  await received.click(digits);
  await received.click(digits);
  await page.keyboard.type('30000');
  await expect(received, 'the second click is into selected text').toHaveValue('300,00');

  // A click would not part this digit from those before: typed so quickly, they would be a scanner's code.
  await page.keyboard.press('Escape');
  await page.keyboard.type('5\n');
  await page.keyboard.press('F2');
  await pickCustomer(page, 'Flávia');
  const dueDate = page.getByLabel('Data de vencimento');
  await dueDate.pressSequentially('010127');
  await dueDate.blur();
  await expect(dueDate).toHaveValue('0027-01-01');
  await expect(dueDate).toHaveAttribute('aria-invalid', 'true');
  await expect(button(page, 'Finalizar (F2)')).toBeDisabled();

  await dueDate.click({ position: { x: 46, y: 20 } });
  await page.keyboard.type('01012099');
  await button(page, 'Finalizar (F2)').click();
  await expect.poll(() => sales).toMatchObject([{ pagamentos: [{ prazo_pagamento: '2099-01-01' }] }]);
});

test('an incomplete optional date stops the form, which also outlasts a narrowing window', async ({ page }) => {
  await openCounter(page);
  await button(page, 'Clientes').click();
  await dialog(page, 'Buscar Cliente').getByRole('button', { name: /Novo/i }).first().click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  const birthDate = page.getByLabel(/nascimento/i);
  await birthDate.pressSequentially('010127');
  await page.setViewportSize({ width: 700, height: 800 });

  for (const leaving of [page.getByRole('button', { name: 'Endereços' }), button(page, 'Criar Cliente')]) {
    await leaving.click();
    await expect(birthDate).toBeFocused();
  }
  await expect(page.getByText('Data incompleta').first()).toBeVisible();
  await birthDate.fill('1987-01-01');
  const posted = page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith('/clientes'));
  await button(page, 'Criar Cliente').click();
  expect((await posted).postDataJSON()).toMatchObject({ data_nascimento: '1987-01-01' });
  await expect(page.getByRole('link', { name: 'Vender' })).toBeVisible();
});

async function typeCustomerWithAddress(page: Page): Promise<void> {
  await dialog(page, 'Buscar Cliente').getByRole('button', { name: /Novo/i }).first().click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  await page.getByRole('button', { name: 'Endereços' }).click();
  await button(page, 'Novo endereço').click();
  await dialog(page, 'Novo endereço').getByRole('textbox', { name: 'Endereço' }).fill('Rua Um');
}

function button(page: Page, name: string, includeHidden = false): Locator {
  return page.getByRole('button', { name, exact: true, includeHidden });
}

function dialog(page: Page, name: string): Locator {
  return page.getByRole('dialog', { name });
}
