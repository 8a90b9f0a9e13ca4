import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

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
  refuse();
  await expect(description).toBeFocused();
  await page.keyboard.type(' do salão');
  await expect(description).toHaveValue('Aluguel do salão');

  await page.keyboard.press('Escape');
  await expect(form).toBeHidden();
});
