import type { Page } from '@playwright/test';
import { vendedora } from '../../server/staff/demo/mercado.ts';
import type { ValeColaborador } from '../../src/renderer/staff/comissao-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { button, dialog } from '../../testing/browser/ordering.ts';

test('pay day by keyboard: an advance from the drawer, a payment without one line, its receipt and its cancellation', async ({
  page,
  browser,
  baseURL,
}) => {
  await openPayments(page, { registerOpen: true });
  await expect(toPay(page, 'Luana')).toContainText('R$ 18,95');

  await page.getByRole('tab', { name: 'Vales' }).click();
  await button(page, 'Emitir vale').press('Enter');
  await expect(page.getByRole('option', { name: /Sérgio.*Bloqueado/ })).toBeVisible();
  await page.keyboard.type('SÉRGIO');
  await press(page, 'Enter');
  await page.getByRole('combobox', { name: 'Buscar Colaborador' }).fill('luana');
  await press(page, 'Enter');
  await expect(page.getByLabel('Valor (R$)')).toBeFocused();
  await page.keyboard.type('150');
  await page.getByRole('radio', { name: 'Sim' }).click();
  await button(dialog(page, 'Emitir Vale'), 'Emitir vale').dblclick();
  await expect(page.getByText('Vale registrado com sucesso.')).toBeVisible();
  await expect(page.getByRole('listitem').filter({ hasText: 'R$ 1,50' })).toHaveCount(1);
  const owner = await apiAs(page, String(baseURL).replace('/sistema/', ''));
  expect(await owner('GET', '/caixa/resumo')).toMatchObject({ totalSaidas: 1.5 });

  await page.getByRole('tab', { name: 'Valores a pagar' }).click();
  await expect(toPay(page, 'Luana')).toContainText('(-) Vales: R$ 21,50');
  await button(toPay(page, 'Luana'), 'Pagar / Ver cálculo').press('Enter');
  await page.getByRole('button', { name: /^Comissões de produtos/ }).press('Enter');
  await page.getByRole('checkbox', { name: 'Pagar agora: Leite Integral 1 L' }).press('Space');
  await page.getByRole('button', { name: /^Descontos de vales/ }).press('Enter');
  await page.getByRole('listitem').filter({ hasText: 'R$ 20,00' }).getByRole('checkbox').press('Space');
  const register = page.getByRole('button', { name: /^Registrar pagamento de/ });
  await register.focus();
  // Held down, Enter opens the question and doesn't answer it.
  for (let repeats = 0; repeats < 5; repeats++) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  const confirmation = dialog(page, 'Confirmar pagamento de comissão');
  await expect(confirmation.getByLabel('Observação')).toHaveValue('');
  await press(page, 'Escape');
  await expect(confirmation).toBeHidden();
  await register.press('Enter');
  await button(confirmation, 'Confirmar pagamento').press('Enter');
  await expect(page.getByText('Pagamento registrado!')).toBeVisible();
  await expect(dialog(page, 'Pagar/Ver cálculo')).toBeHidden();
  await expect(toPay(page, 'Luana')).toContainText('Bruto: R$ 24,71');

  await page.getByRole('tab', { name: 'Valores pagos' }).click();
  await button(page.getByRole('listitem').filter({ hasText: 'Luana' }).first(), 'Comprovante').click();
  const receipt = dialog(page, 'Comprovante de Comissão');
  await expect(receipt.getByRole('listitem')).toHaveCount(9);
  await expect(receipt).toContainText('(-) Repasse de taxa');
  const download = page.waitForEvent('download');
  await button(receipt, 'Excel').click();
  expect((await download).suggestedFilename()).toMatch(/^comissao_Luana_Teixeira_\d{4}-\d\d-\d\d\.csv$/);
  await press(page, 'Escape');

  const member = await browser.newPage({ baseURL, viewport: { width: 390, height: 844 } });
  await openAs(member, 'gerente', { path: 'meus-recebimentos' });
  await expect(member.getByText('Vales: -R$ 10,00')).toBeVisible();
  await member.close();

  await button(page.getByRole('listitem').filter({ hasText: 'Luana' }).first(), 'Cancelar').click();
  await button(page, 'Confirmar cancelamento').click();
  await expect(page.getByText('Pagamento cancelado')).toBeVisible();
  await page.getByRole('tab', { name: 'Valores a pagar' }).click();
  await expect(toPay(page, 'Luana')).toContainText('Bruto: R$ 73,13(-) Taxa: R$ 34,18(-) Vales: R$ 21,50');
});

test('a payment that loses its third line leaves nothing behind, and is paid once on the next try', async ({
  page,
}) => {
  await openPayments(page);
  await button(toPay(page, 'Rafael'), 'Pagar / Ver cálculo').click();
  await page.getByRole('button', { name: /^Registrar pagamento de R\$\s19,25/ }).click();
  const confirmation = dialog(page, 'Confirmar pagamento de comissão');
  await confirmation.getByLabel('Observação').fill('Dezembro');
  let lines = 0;
  await page.route('**/registrar-pagamento-comissao', (route) => {
    lines += 1;
    return lines === 3 ? route.abort() : route.continue();
  });
  await button(confirmation, 'Confirmar pagamento').click();
  await expect(page.getByText('Não foi possível concluir. Tente novamente.')).toBeVisible();
  await expect(confirmation.getByLabel('Observação')).toHaveValue('Dezembro');
  await button(confirmation, 'Confirmar pagamento').dblclick();
  await expect(page.getByText('Pagamento registrado!')).toBeVisible();
  await expect(toPay(page, 'Rafael')).toHaveCount(0);

  await page.getByRole('tab', { name: 'Valores pagos' }).click();
  const paid = page.getByRole('listitem').filter({ hasText: 'Rafael' });
  await expect(paid).toHaveCount(3);
  await expect(paid.first()).toContainText('R$ 19,25');
});

test('what is offered holds while others sell, and changes with the reason for a refusal', async ({ page, server }) => {
  await openPayments(page);
  await button(toPay(page, 'Luana'), 'Pagar / Ver cálculo').click();
  await page.getByRole('button', { name: /^Registrar pagamento de R\$\s18,95/ }).click();
  const confirmation = dialog(page, 'Confirmar pagamento de comissão');
  const owner = await apiAs('demo', server);
  const amount = { valor_unitario: 150, total: 150, valor_unitario_centavos: 15_000, total_centavos: 15_000 };
  await owner('POST', '/vendas', {
    total: 150,
    responsavel_venda_id: vendedora,
    items: [{ ...amount, produto_id: null, tipo: 'produto', descricao: 'Cesta', quantidade: 1, componentes: null }],
    pagamentos: [{ metodo: 'cartao_credito', valor_centavos: 15_000 }],
  });
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('Bruto: R$ 80,63'), 'the list goes on').toBeVisible();
  const advances = await owner<ValeColaborador[]>('GET', '/colaboradores/vales');
  const open = advances.find(({ colaborador_id, status }) => colaborador_id === vendedora && status === 'ativo');
  await owner('DELETE', `/colaboradores/vales/${open?.id}`);
  await expect(confirmation).toContainText(/Valor líquido:\s*R\$\s18,95/);
  await button(page, 'Confirmar pagamento').click();
  await expect(page.getByText('Um destes vales já foi descontado ou excluído.')).toBeVisible();
  await expect(confirmation).toContainText(/Valor líquido:\s*R\$\s41,66/);
});

async function openPayments(page: Page, beginning = {}): Promise<void> {
  await openAs(page, 'demo', { path: 'colaboradores', ...beginning });
  await button(page, 'Pagamentos').click();
}

const toPay = (page: Page, name: string) =>
  page.getByRole('tabpanel', { name: 'Valores a pagar' }).getByRole('listitem').filter({ hasText: name });
