/*
 * Plays whole sales at the counter through scans and key presses, and checks the lines, totals and
 * change that the page shows. Each sale starts from an empty cart and goes from products through
 * the choice of a payment method to the success dialog. Keys go to whatever has the focus, so the
 * helpers wait for a focused control or a visible result before the keys that depend on it. The
 * cart on the page is the state they share, which makes the order of the steps part of the check.
 */
import type { Locator, Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { pressWhenFocused, scan, searchBox } from './counter.ts';
import { expect } from './fixtures.ts';

// A cashier's day, by keyboard alone. It must go the same way in a browser and in the desktop edition without its server.

/** R$ 27,90. */
export const rice = ean13(1006);
/** R$ 8,49. */
export const beans = ean13(1007);
/** R$ 4,99 wholesale. */
const milk = ean13(1021);

/** R$ 140,00 after two discounts, paid with R$ 200,00. It ends with the order to print. */
export async function sellEveryKindForCash(page: Page): Promise<void> {
  const { keyboard } = page;
  const onPromotion = ean13(1009);
  const weightLabel = '2000301023450';
  const countLabel = '2000203013500';
  // One scan after the other, because the list below is compared in order as well as in content.
  for (const code of [rice, onPromotion, weightLabel, countLabel]) await scan(page, code);
  await expect(lines(page)).toHaveCount(4);

  // A typed code works like a scanned one, but this product asks for its weight first: 1500
  // becomes the line of 1,5 kg at R$ 8,99.
  await keyboard.type('101\n');
  await expect(page.getByLabel('Digite o Peso')).toBeFocused();
  await keyboard.type('1500\n');
  await expect(lines(page)).toHaveCount(5);
  await scanWholesaleMilk(page);

  await chooseByName(page, 'misto', 'Misto Quente');
  // The arrow moves the focus from the first bread to the second, where Enter picks it. F2 then
  // closes the choice and adds the seventh line.
  await pressWhenFocused(page.getByRole('radio', { name: 'Pão francês' }), 'ArrowDown');
  await pressWhenFocused(page.getByRole('radio', { name: 'Pão integral' }));
  await keyboard.press('F2');
  await expect(lines(page)).toHaveCount(7);
  await chooseByName(page, 'da manh', 'Café da Manhã');
  await chooseByName(page, 'entrega', 'Entrega no bairro');
  await expect(lines(page)).toHaveText([
    /Arroz.*27,90/,
    /Café Torrado.*17,90/,
    /Queijo Muçarela.*500 g.*23,45/,
    /Sonho de Creme.*13,50/,
    /Banana Prata.*1,5 kg.*8,99/,
    /Leite Integral.*4,99/,
    /Misto Quente.*Pão integral.*13,50/,
    /Café da Manhã.*27,90/,
    /Entrega no bairro.*8,00/,
  ]);

  // Amounts are typed in cents: 100 is R$ 1,00. The nine lines add up to R$ 146,13, which leaves
  // R$ 145,13.
  await keyboard.press('Control+d');
  await expect(page.getByLabel('Valor em reais (R$)')).toBeFocused();
  await keyboard.type('100\n');
  await expect(saleTotal(page)).toHaveText('R$ 145,13');

  await choosePayment(page, 'Dinheiro');
  await expect(page.getByLabel('Valor recebido')).toBeFocused();
  await keyboard.type('20000');
  // The amount received is left without an Enter, so that the arrows can walk on to the discount
  // button. The second discount, 513, takes R$ 5,13 off R$ 145,13 and leaves R$ 140,00; out of R$
  // 200,00 that gives R$ 60,00 change.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowDown']) await keyboard.press(key);
  await pressWhenFocused(page.getByRole('button', { name: 'Aplicar desconto' }));
  await keyboard.type('513\n');
  await keyboard.press('F2');

  const success = await declineConsumer(page);
  await expect(success).toContainText(/Valor Total\s*R\$\s140,00.*Valor Recebido\s*R\$\s200,00.*Troco\s*R\$\s60,00/);
  await keyboard.press('Enter');
  await expect(success).toBeHidden();
}

/** R$ 27,90: R$ 10,00 by PIX, the rest in cash out of R$ 20,00. */
export async function sellForPixAndCash(page: Page): Promise<void> {
  await scan(page, rice);
  await choosePayment(page, 'Pagamento misto');
  // The first digit picks the method by its number and the rest is the amount in cents: 2 and 1000
  // are R$ 10,00 by Pix, 1 and 2000 are R$ 20,00 in cash. Of the R$ 17,90 still due, that leaves
  // R$ 2,10 change.
  await page.keyboard.type('21000\n');
  await page.keyboard.type('12000\n');
  await page.keyboard.press('F2');

  const success = await declineConsumer(page);
  await expect(success).toContainText(/pagamento misto.*Troco\s*R\$\s2,10/);
  await page.keyboard.press('Escape');
}

/** Two sales by PIX: beans for R$ 8,49, and then Amanda's rice and wholesale milk for R$ 32,89. */
export async function sellWhileAnotherIsParked(page: Page): Promise<void> {
  const { keyboard } = page;
  await scan(page, rice);
  await scanWholesaleMilk(page);
  await pressWhenFocused(searchBox(page), 'F10');
  await pickCustomer(page, 'Amanda');
  // With lines in the cart F3 parks the sale under a name; with an empty cart, as further down, it
  // opens the list of parked ones.
  await pressWhenFocused(searchBox(page), 'F3');
  await expect(page.getByLabel('Nome da pré-venda')).toBeFocused();
  await keyboard.type('Amanda volta logo\n');
  await expect(lines(page)).toHaveCount(0);

  await scan(page, beans);
  await payByPix(page);
  await expect(await declineConsumer(page)).toContainText('8,49');
  await keyboard.press('Escape');

  await openParkedSales(page);
  await pressWhenFocused(page.getByRole('button', { name: 'Carregar' }));
  await expect(saleTotal(page)).toHaveText('R$ 32,89');
  await payByPix(page);
  // This sale already has a customer, so the question about the consumer doesn't come and
  // declineConsumer would wait for it in vain.
  await expect(successDialog(page)).toContainText(/Amanda Torres.*32,89/);
  await keyboard.press('Escape');

  // Loading a parked sale takes it off the list, so nothing is left here.
  await openParkedSales(page);
  await expect(page.getByText('Nenhuma pré-venda salva')).toBeVisible();
  await keyboard.press('Escape');
}

/** R$ 37,88 by PIX: rice and two wholesale milks, the second one scanned after the reload. */
export async function sellAcrossReload(
  page: Page,
  reload: () => Promise<unknown> = () => page.reload(),
): Promise<void> {
  await scan(page, rice);
  await scanWholesaleMilk(page);
  await reload();
  await expect(page.getByText('venda em andamento recuperada automaticamente')).toBeVisible();
  await expect(searchBox(page)).toBeFocused();
  // A plain scan is enough: the recovered sale is still a wholesale one, and the total of 27,90 +
  // 2 × 4,99 = 37,88 proves it.
  await scan(page, milk);
  await expect(saleTotal(page)).toHaveText('R$ 37,88');
  await payByPix(page);
  await declineConsumer(page);

  // A finished sale must not be recovered, so the second reload ends at an idle counter with an
  // empty cart.
  await reload();
  await expect(page.getByTestId('idle-overlay')).toBeVisible();
  await expect(lines(page)).toHaveCount(0);
}

/**
 * Stops at whatever follows the payment: the question about the consumer, or the success dialog if
 * the sale has a customer. The caller has to answer it.
 */
export async function payByPix(page: Page): Promise<void> {
  await choosePayment(page, 'Pix');
  await page.keyboard.press('F2');
}

/** Opens the payment and goes on to its second step. */
export async function choosePayment(page: Page, method: (typeof methods)[number]): Promise<void> {
  await page.keyboard.press('F2');
  // A method that is already marked shows that the dialog is ready for keys; a digit typed earlier
  // could be lost.
  await expect(page.getByRole('dialog', { name: 'Pagamento' }).getByRole('button', { pressed: true })).toBeVisible();
  await page.keyboard.type(`${methods.indexOf(method) + 1}\n`);
}

/**
 * The order matters: a method's place, counted from one, is the number typed for it. "Pagamento
 * misto" is seventh, so choosePayment types 7 and Enter.
 */
const methods = [
  'Dinheiro',
  'Pix',
  'Cartão de crédito',
  'Cartão de débito',
  'A prazo',
  'Crédito do cliente',
  'Pagamento misto',
  'Pix online',
] as const;

export async function pickCustomer(page: Page, name: string): Promise<void> {
  const picker = page.getByRole('dialog', { name: 'Buscar Cliente' });
  await expect(picker.getByRole('combobox')).toBeFocused();
  await page.keyboard.type(name);
  // A list with one pattern demands exactly one option, so the Enters can't pick somebody else.
  // The name is read as a regular expression.
  await expect(picker.getByRole('option')).toHaveText([new RegExp(name)]);
  await page.keyboard.type('\n\n');
  await expect(picker).toBeHidden();
}

/** Answers the success dialog that follows. */
export async function declineConsumer(page: Page): Promise<Locator> {
  const consumer = page.getByRole('button', { name: 'Sim, adicionar' });
  // It comes after an automatic receipt, and the first one waits for the host to start the browser that turns pages into text.
  await expect(consumer).toBeFocused({ timeout: 30_000 });
  await page.keyboard.press('Escape');
  await expect(successDialog(page)).toBeVisible();
  return successDialog(page);
}

export function successDialog(page: Page): Locator {
  return page.getByRole('dialog', { name: 'Venda Finalizada com Sucesso!' });
}

export function lines(page: Page): Locator {
  return page.locator('table[aria-label="Itens da Venda"] tbody tr');
}

function saleTotal(page: Page): Locator {
  return page.getByLabel('Total da Venda');
}

async function openParkedSales(page: Page): Promise<void> {
  // A dialog that is still open would pass for the list in the check after F3.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('F3');
  await expect(page.getByRole('dialog')).toBeVisible();
}

/**
 * For the first milk of a sale, when the counter asks for the kind of sale. The arrow moves from
 * the focused choice to wholesale.
 */
async function scanWholesaleMilk(page: Page): Promise<void> {
  await scan(page, milk);
  await pressWhenFocused(page.getByRole('radiogroup', { name: 'Modalidade da venda' }), 'ArrowRight');
  await page.keyboard.press('Enter');
  await expect(lines(page).last()).toContainText('Leite');
}

/**
 * Needs the focus in the search box. The typed part must narrow the list to one product, which the
 * arrow marks and Enter adds.
 */
async function chooseByName(page: Page, typed: string, name: string): Promise<void> {
  await page.keyboard.type(typed);
  await expect(page.getByRole('option')).toHaveText([new RegExp(name)]);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
}
