import type { Page } from '@playwright/test';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan, wakeCounter } from '../../testing/browser/counter.ts';
import { rice } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { openAs } from '../../testing/browser/log-in.ts';

declare const tested: typeof import('../../testing/pages/verification-page.tsx');

const card = (page: Page, name: string) => page.getByRole('article', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const refusal = (mensagem: string) => ({ status: 409, json: { mensagem } });

test('a typed fee outlives the switches, and the counter follows both', async ({ page }) => {
  await page.route('**/api/pagamentos/formas?todas=1', (route) => route.fulfill(refusal('Fora do ar.')));
  await openAs(page, 'demo', { registerOpen: true, path: 'configuracoes/empresa?aba=pagamentos' });
  await expect(page.getByText('Falha ao carregar métodos de pagamento')).toBeVisible();
  await expect(button(page, 'Salvar alterações')).toBeHidden();
  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();

  const fee = card(page, 'Cartão de débito').getByLabel('Taxa por venda');
  const pix = card(page, 'Pix').getByRole('switch');
  await expect(fee).toHaveValue('1,39');
  await fee.fill('250');
  await button(page, 'Salvar alterações').click();
  await expect(fee).toBeFocused();
  await fee.fill('10,0');
  await page.route('**/api/pagamentos/desativar', (route) => route.fulfill(refusal('Agora não.')), { times: 1 });
  await pix.click();
  await expect(page.getByText('Agora não.')).toBeVisible();
  await expect(pix).toBeChecked();
  await pix.click();
  await expect(page.getByText('Desativada', { exact: true })).toBeVisible();
  await expect(page.getByText('Agora não.')).toBeHidden();
  await expect(fee).toHaveValue('10,0');
  await button(page, 'Salvar alterações').click();
  await expect(page.getByText('Alterações salvas')).toBeVisible();
  await card(page, 'Cartão de crédito').getByLabel('Taxa por venda').fill('2,50');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Taxa salva')).toBeVisible();

  await page.getByRole('link', { name: 'Vender' }).first().click();
  await wakeCounter(page);
  await scan(page, rice);
  await expect(page.getByLabel('Total da Venda')).toHaveText('R$ 27,90');
  await page.keyboard.press('F2');
  await expect(page.getByRole('button', { name: /^\d Pix/ })).toHaveText([/Pix online/]);
  await page.keyboard.type('3\n');
  const sold = page.waitForResponse('**/api/vendas');
  await page.getByRole('button', { name: 'Finalizar' }).click();
  await sold;
  await page.goto('caixa/fechamento');
  await expect(page.getByRole('main')).toContainText(/Taxas.{0,8}2,79/);
});

test('a withdrawal to a new bank account is asked for once, and the balances follow', async ({ page, server }) => {
  await openAs(page, 'demo', { path: 'configuracoes/empresa?aba=carteira' });
  await expect(card(page, 'Saldo disponível')).toContainText('R$ 1.261,65');
  const api = await apiAs(page, server);
  const charge = await api<{ gateway_payment_id: string }>('POST', '/pagamentos/checkout-online/pix', {
    origem_tipo: 'venda_pdv',
    origem_id: 'novo:1',
    valor_centavos: 2790,
    cliente: { nome: 'Rita', cpf_cnpj: '90010090851' },
  });
  await api('POST', `/pagamentos/checkout-online/pix/${charge.gateway_payment_id}/confirmar-sandbox`);

  await button(page, 'Solicitar saque').click();
  await expect(button(page, 'Proximo')).toBeDisabled();
  await button(page, 'Nova conta bancaria').click();
  await page.getByLabel('Chave Pix').fill('alguem@exemplo.com.br');
  await page.route('**/api/empresa/carteira/contas-bancarias', async (route) => {
    if (route.request().method() !== 'POST') return route.continue();
    await route.fetch();
    await route.fulfill({ status: 504, json: {} });
  });
  await doubleClick(button(page, 'Salvar conta bancaria'));
  const refused = page.getByRole('listitem').filter({ hasText: 'Revisar conta' });
  await expect(refused.getByRole('button', { pressed: true })).toBeVisible();
  await expect(button(page, 'Proximo')).toBeDisabled();

  await refused.getByRole('button', { name: 'Editar' }).click();
  await page.getByRole('button', { name: 'Transferencia bancaria' }).click();
  await page.getByLabel('Instituicao bancaria').fill('cooperativa');
  await page.getByRole('option', { name: '461 - CCR VALE VERDE' }).click();
  await page.getByLabel('Agencia sem digito').fill('0412');
  await page.getByLabel('Conta com digito').fill('5678-9');
  await expect(page.getByLabel('CPF/CNPJ do destinatario')).toHaveValue('90410827000166');
  await button(page, 'Salvar alteracoes').click();
  await button(page, 'Proximo').click();

  const dialog = page.getByRole('dialog', { name: 'Solicitar saque' });
  const send = dialog.getByRole('button', { name: 'Solicitar saque' });
  await expect(dialog).toContainText('Destino selecionado: Mercado Três Ipês - 56789');
  await page.getByLabel('Valor do saque').fill('1.300,00');
  await expect(dialog).toContainText('ultrapassa o saldo');
  await expect(send).toBeDisabled();
  await page.getByLabel('Valor do saque').fill('10,50');
  await page.route('**/api/empresa/carteira/saques', async (route) => {
    if (route.request().method() === 'POST') await route.fetch();
    await route.fulfill({ status: 504, json: { mensagem: 'O Asaas demorou.' } });
  });
  await send.click();
  await expect(page.getByText('O gateway demorou.')).toBeVisible();
  await page.unrouteAll();
  await send.click();

  await expect(card(page, 'Em saque')).toContainText('R$ 10,50');
  await expect(card(page, 'Saldo disponível')).toContainText('R$ 1.279,05');
  await expect(page.getByRole('listitem').filter({ hasText: 'CCR VALE VERDE' })).toHaveText([/10,50.*Processando/]);
});

test('the verification is started, and followed until the gateway approves', async ({ page }) => {
  await openAs(page, 'demo', { company: demoEmpresa('oficina'), path: 'configuracoes/empresa?aba=pagamentos' });
  await expect(button(page, 'Iniciar verificação')).toBeDisabled();
  await page.goto('/api/health');
  await page.clock.install();
  await loadInPage(page, 'verification-page.tsx');
  await page.evaluate(() => tested.showVerification());

  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('Passo 1 de 1');
  await page.route('**/verificacao/iniciar', (route) => route.fulfill(refusal('ASAAS fora do ar.')), { times: 1 });
  await button(page, 'Iniciar verificacao').press('Enter');
  await button(page, 'Confirmar inicio').press('Enter');
  await expect(page.getByText('gateway fora do ar.')).toBeVisible();
  await button(page, 'Confirmar inicio').press('Enter');
  await expect(dialog).toContainText('Passo 1 de 3Documento de identificacao');
  await expect(button(page, 'Continuar')).toBeDisabled();

  const portal = page.context().waitForEvent('page');
  await button(page, 'Enviar documento no portal').press('Enter');
  await expect((await portal).locator('body')).toContainText('modo de teste');
  await page.bringToFront();

  const json = { aprovacao_interna: 'aprovado', aprovacao_asaas: 'APROVADO' };
  await page.route('**/verificacao/status', (route) => route.fulfill({ json }));
  await page.clock.fastForward(15_000);
  await expect(dialog).toContainText('Verificacao concluida');
});
