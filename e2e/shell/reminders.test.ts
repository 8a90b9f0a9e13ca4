import type { Route } from '@playwright/test';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a reminder is created on a day, shows where it repeats, is changed and deleted', async ({ page }) => {
  await openAs(page, 'demo', { path: 'lembretes' });
  await page.getByRole('button', { name: 'Próximo mês' }).click();
  await page.getByRole('button', { name: /^3(\D|$)/ }).press('Enter');
  await page.getByRole('button', { name: 'Adicionar lembrete neste dia' }).press('Enter');

  await expect(page.getByLabel('Nome')).toBeFocused();
  await page.keyboard.type('Trocar o gás');
  await page.getByLabel('Repetição').click();
  await page.getByRole('option', { name: 'Toda semana' }).click();
  const start = await page.getByLabel('Data início').inputValue();
  await page.getByLabel('Até quando repetir').fill(start.replace(/03$/, '02'));
  await expect(page.getByRole('button', { name: 'Criar lembrete' })).toBeDisabled();
  await page.getByLabel('Até quando repetir').fill(start.replace(/03$/, '17'));
  await page.getByRole('button', { name: 'Criar lembrete' }).press('Enter');
  const days = page.getByRole('main').getByRole('button', { name: 'Trocar o gás' });
  await expect(days).toHaveText([/^3/, /^10/, /^17/]);

  await days.last().press('Enter');
  await page.getByRole('button', { name: 'Editar Trocar o gás' }).press('Enter');
  await page.getByLabel('Repetição').pressSequentially('N\n');
  await page.getByRole('button', { name: 'Salvar' }).press('Enter');
  await expect(days).toHaveText([/^3/]);

  await days.press('Enter');
  await page.getByRole('button', { name: 'Excluir Trocar o gás' }).press('Enter');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Excluir' }).click();
  await expect(page.getByRole('dialog', { name: 'Lembretes do dia' })).not.toContainText('Trocar o gás');
});

test('two quick clicks make one reminder, and so does a retry after a lost answer', async ({ page }) => {
  await openAs(page, 'demo', { path: 'lembretes' });
  const held: Route[] = [];
  await page.route('**/api/lembretes', (route) =>
    route.request().method() === 'POST' ? held.push(route) : route.fallback(),
  );
  await page.getByRole('button', { name: 'Novo lembrete' }).press('Enter');
  await page.getByLabel('Nome').fill('Trocar o gás');
  await page.getByRole('button', { name: 'Criar lembrete' }).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  await expect(page.getByRole('button', { name: 'Salvando...' })).toBeVisible();
  await expect.poll(() => held.length).toBe(1);
  await held[0]?.continue();
  await expect(page.getByText('Lembrete criado')).toBeVisible();
  expect(held).toHaveLength(1);
  await expect(page.getByText('Trocar o gás')).toHaveCount(1);

  // The server takes the next one, but its answer is lost.
  await page.getByRole('button', { name: 'Novo lembrete' }).press('Enter');
  await page.getByLabel('Nome').fill('Levar as chaves');
  await page.unrouteAll();
  await page.route('**/api/lembretes', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await page.getByRole('button', { name: 'Criar lembrete' }).press('Enter');
  await expect(page.getByText('Erro ao salvar lembrete')).toBeVisible();
  await page.getByRole('button', { name: 'Criar lembrete' }).press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('main').getByText('Levar as chaves')).toHaveCount(1);
});

test("Windows' contrast themes show what is chosen and which switch is on", async ({ page }) => {
  await page.emulateMedia({ forcedColors: 'active', reducedMotion: 'reduce' });
  await openAs(page, 'demo', { path: 'lembretes' });
  await page.getByRole('button', { name: 'Novo lembrete' }).click();
  for (const control of [page.getByRole('radio', { name: 'Clientes' }), page.getByRole('switch')]) {
    await control.hover();
    const before = await control.screenshot();
    await control.click();
    await expect(control).toBeChecked();
    expect((await control.screenshot()).equals(before)).toBe(false);
  }
});
