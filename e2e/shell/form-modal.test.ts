import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

test('a form keeps its entries from a stray click, and takes none while it is saved', async ({ page }) => {
  await openAs(page, 'demo', { path: 'contas-pagar' });
  const form = page.getByRole('dialog', { name: 'Nova Conta Recorrente' });
  const clickBeside = () => page.mouse.click(5, 400);
  await page.getByRole('button', { name: 'Nova Conta', exact: true }).click();
  await page.getByRole('button', { name: /Conta Recorrente/ }).click();
  await expect(form).toBeVisible();
  await clickBeside();
  await expect(form, 'nothing was entered').toBeHidden();
  await page.getByRole('button', { name: /Conta Recorrente/ }).click();

  await form.getByRole('combobox', { name: 'Frequência' }).click();
  await page.getByRole('option', { name: 'Semanal' }).click();
  await clickBeside();
  await expect(form, 'a choice was made').toBeVisible();
  await form.getByRole('combobox', { name: 'Frequência' }).click();
  await page.getByRole('option', { name: 'Mensal' }).click();

  const day = form.getByLabel('Dia do mês');
  await day.click();
  await page.keyboard.type('15');
  await expect(day, 'the prefilled 1 is gone').toHaveValue('15');
  await form.getByLabel('Valor').fill('150000');
  const description = form.getByLabel('Descrição');
  await description.fill('Aluguel');
  await clickBeside();

  let refuse = () => {};
  const refusal = new Promise<void>((resolve) => {
    refuse = resolve;
  });
  await page.route('**/contas-pagar/recorrente', async (route) => {
    await refusal;
    await route.fulfill({ status: 400, json: { mensagem: 'Recusada.' } });
  });
  // A press by a program, as by a key, leaves the focus in the field.
  await form.getByRole('button', { name: 'Criar Recorrência' }).evaluate((button: HTMLElement) => button.click());
  await expect(description).toBeDisabled();
  await page.keyboard.press('Escape');
  refuse();
  await expect(description).toBeEnabled();
  await expect(description).toBeFocused();
  await page.keyboard.type(' do salão');
  await expect(description).toHaveValue('Aluguel do salão');

  await page.goBack();
  await expect(page.getByRole('alertdialog', { name: 'Sair sem salvar?' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(description).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(form).toBeHidden();
  await expect(page).toHaveURL(/contas-pagar$/);
});

test('another tab of the page drops what was typed, and another page asks first', async ({ page }) => {
  await openAs(page, 'demo', { path: 'configuracoes/empresa' });
  const name = page.getByLabel('Nome Fantasia');
  const tab = (label: string) => page.getByRole('tab', { name: label });
  await expect(name).not.toHaveValue('');
  const stored = await name.inputValue();
  await name.fill('Três Ipês');
  // The user is back before the other tab has been loaded.
  const loadTab = await holdNext(page, '**/payment-methods-settings-*.js');
  await tab('Pagamentos').click();
  await tab('Geral').click();
  await expect(name).toHaveValue(stored);
  loadTab();
  await name.fill('Três Ipês');
  await page.getByRole('link', { name: 'Produtos' }).click();
  await page.getByRole('button', { name: 'Continuar editando' }).click();
  await expect(name).toHaveValue('Três Ipês');
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

  test('the back gesture asks before typed work is lost, and only then', async ({ page }) => {
    await openAs(page, 'demo', { path: 'produtos' });
    const form = page.getByRole('dialog', { name: 'Cadastrar Produto' });
    const question = page.getByRole('alertdialog', { name: 'Sair sem salvar?' });
    const name = form.getByLabel('Nome do Produto');
    await page.getByRole('button', { name: 'Novo Produto' }).click();
    await name.fill('Bolo');
    await page.goBack();
    await question.getByRole('button', { name: 'Continuar editando' }).click();
    await expect(name).toHaveValue('Bolo');
    await form.getByRole('button', { name: 'Voltar' }).click();
    await expect(form).toBeHidden();
    await page.getByRole('button', { name: 'Novo Produto' }).click();
    await page.goBack();
    await expect(form, 'nothing was typed').toBeHidden();

    await page.goto('configuracoes/empresa');
    await page.getByLabel('Nome Fantasia').fill('Três Ipês');
    await expect(page.getByRole('navigation', { name: 'Menu' }), 'the keyboard needs the room').toBeHidden();
    await page.goBack();
    await question.getByRole('button', { name: 'Sair sem salvar' }).click();
    await expect(page).toHaveURL(/produtos$/);
  });
});
