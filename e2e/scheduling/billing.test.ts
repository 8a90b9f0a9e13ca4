import { join } from 'node:path';
import type { Page, Route } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { barbearia } from '../../server/demo/empresas.ts';
import { breno, icaro } from '../../server/staff/demo/barbearia.ts';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import { localDay } from '../../src/renderer/data/days.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { VendaPendente } from '../../src/renderer/sales/conta-receber-record.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import type { ItensAgendamento } from '../../src/renderer/scheduling/agendamento-item-record.ts';
import type { Agendamento } from '../../src/renderer/scheduling/agendamento-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan, scanKeys } from '../../testing/browser/counter.ts';
import { passTimeUntil, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { typeBlind } from '../../testing/browser/keys.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { button, dialog, holdNext, pickProduct } from '../../testing/browser/ordering.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test('a comanda is paid with an old debt, once, and its sale can be undone', async ({ page, server }) => {
  await openAs(page, 'demo', { company: barbearia, registerOpen: true, path: 'agendamento' });
  const ask = await apiAs(page, server);
  const [caio] = await ask<Cliente[]>('GET', '/clientes?search=Caio');
  const debts = () => ask<VendaPendente[]>('GET', `/vendas/pending/${caio?.id}`);
  const stock = async () =>
    (await ask<{ data: Produto[] }>('GET', '/produtos?search=Pomada')).data.map(({ estoque }) => estoque);
  const services = (member: string) =>
    ask<{ descricao: string }[]>('GET', `/colaboradores/${member}/servicos-venda`).then((sold) => sold.length);
  const drawer = () => ask<ResumoCaixa>('GET', `/caixa/historico?date=${localDay(new Date())}`);
  const before = { stock: await stock(), breno: await services(breno), icaro: await services(icaro) };
  const [debt] = await debts();

  await openComanda(page, 'Caio Fontana');
  const comanda = dialog(page, 'Comanda do Agendamento');
  await expect(comanda.getByRole('row')).toHaveText([/Descrição/, /Corte e Barba/]);
  // A field that is only clicked into doesn't undo what another device changes meanwhile.
  const today = localDay(new Date());
  const { data: ofToday } = await ask<{ data: Agendamento[] }>(
    'GET',
    `/agendamentos?data_inicio=${today}&data_fim=${today}`,
  );
  const path = `/agendamentos/${ofToday.find(({ cliente }) => cliente.nome === 'Caio Fontana')?.id}/itens`;
  const [own] = (await ask<ItensAgendamento>('GET', path)).data;
  await ask('PATCH', `${path}/${own?.id}`, { valor_unitario: 80 });
  await comanda.getByLabel('Valor de Corte e Barba').click();
  await comanda.getByLabel('Quantidade de Corte e Barba').click();
  await button(comanda, 'Serviço').click();
  await page.keyboard.type('sobrancelha');
  await expect(page.getByRole('option')).toHaveText([/Sobrancelha/]);
  await page.keyboard.press('Enter');
  // After a click beside the search, neither a product's barcode nor a typed name gives the first of the staff the commission.
  await dialog(page, 'Buscar Colaborador').getByText('Dica:').click();
  await scan(page, ean13(5001));
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.keyboard.type('breno');
  await expect(page.getByRole('option')).toHaveText([/Breno/]);
  await page.keyboard.press('Enter');
  await button(comanda, 'Produto').click();
  await pickProduct(page, 'Pomada Modeladora 80 g');
  await page.keyboard.press('Enter');
  // The next product's barcode doesn't answer the question about this one.
  await expect(button(page, 'Não')).toBeFocused();
  await scan(page, ean13(5001), Date.now() + 1000);
  await button(page, 'Não').click();
  await expect(comanda.getByRole('row')).toHaveCount(4);

  await expect(comanda.getByLabel('Valor de Corte e Barba')).toHaveValue('80,00');

  // The new price is still on its way when the comanda is closed.
  await page.route('**/itens/*', slowly);
  await comanda.getByLabel('Valor de Corte e Barba').click();
  await page.keyboard.type('7000');
  await button(comanda, 'Fechar comanda').click();
  await expect(dialog(page, 'Cliente tem dívida pendente')).toContainText('Caio Fontana tem 1 venda pendente.');
  await button(page, 'Selecionar todas').click();
  await button(page, 'Incluir selecionadas').click();
  const payment = dialog(page, 'Pagamento da Comanda');
  await expect(payment).toBeVisible();
  const total = 70 + 20 + 42;
  await typeBlind(page, '7 Enter 2 5000 Enter 1 Enter');
  await page.route('**/converter', loseAnswer, { times: 1 });
  await doubleClick(button(payment, 'Finalizar (2) — F2'));
  await expect(page.getByText('Comanda fechada')).toBeVisible();
  await expect(comanda).toBeHidden();

  const [sale] = await ask<VendaBusca[]>('GET', '/vendas/search');
  expect(sale).toMatchObject({ cliente: 'Caio Fontana', valorTotal: total, origemVenda: 'agendamento' });
  expect(debt?.pagamentos).toHaveLength(2);
  expect(await debts()).toEqual([]);
  expect(await stock()).toEqual(before.stock.map((units) => Number(units) - 1));
  expect([await services(breno), await services(icaro)]).toEqual([before.breno + 1, before.icaro + 1]);
  const { vendasPorFormaPagamento, dinheiroGavetaDetalhes } = await drawer();
  expect(vendasPorFormaPagamento.find(({ codigo }) => codigo === 'dinheiro')?.total).toBe(total - 50);
  expect(dinheiroGavetaDetalhes?.at(-1)).toMatchObject({ liquidoGaveta: total - 50 });

  await page.getByRole('tab', { name: 'Fechadas' }).click();
  await page.getByRole('row', { name: /Caio/ }).getByRole('button').click();
  await expect(dialog(page, 'Detalhes da comanda fechada')).toContainText('Pix + Dinheiro');
  await button(page, 'Excluir e cancelar venda').click();
  await button(page, 'Excluir e cancelar').click();
  await expect(page.getByText('A comanda foi removida e a venda vinculada foi cancelada.')).toBeVisible();
  await page.getByRole('tab', { name: 'Abertas' }).click();
  await expect(page.getByRole('row', { name: /Caio/ })).toBeVisible();
  expect(await stock()).toEqual(before.stock);
});

test('a service that is removed while its comanda is still being read stays away until that is deleted', async ({
  page,
}) => {
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await openComanda(page, 'Eduardo Pires');
  const reopen = () => page.getByRole('row').filter({ hasText: 'Eduardo Pires' }).getByRole('button').click();
  const remove = button(page, 'Remover Corte Masculino');
  await expect(remove).toBeVisible();
  await button(page, 'Manter aberta').click();
  const answerLines = await holdNext(page, '**/itens');
  await reopen();
  await expect(button(page, 'Produto'), 'a scanned code is no quantity').toBeFocused();
  await remove.click();
  await button(page, 'Remover').click();
  await expect(remove).toBeHidden();
  answerLines();
  await button(page, 'Manter aberta').click();
  await reopen();
  await button(page, 'Fechar comanda').click();
  await expect(page.getByText('Adicione um item à comanda antes de fechá-la.')).toBeVisible();

  await button(page, 'Excluir comanda').click();
  const answer = button(page.getByRole('alertdialog'), 'Excluir comanda');
  await answer.focus();
  const answeredAt = Date.now() + 1000;
  await scanKeys(page, '\n', answeredAt);
  await expect(page.getByText('A comanda foi removida com sucesso.')).toBeVisible();
  await expect(page.getByRole('row').filter({ hasText: 'Eduardo Pires' }).getByRole('button')).toBeFocused();
  // The second of a double press doesn't open it again.
  await scanKeys(page, '\n', answeredAt + 300);
  await expect(button(page, 'Excluir comanda')).toHaveCount(0);
  await reopen();
  await expect(remove).toBeVisible();
});

test('a debt is settled although the answer to the billing is lost and the next try pays otherwise', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { company: barbearia, registerOpen: true, path: 'agendamento' });
  const ask = await apiAs(page, server);
  const [caio] = await ask<Cliente[]>('GET', '/clientes?search=Caio');
  await closeWithDebts(page, 'Caio Fontana');
  const payment = dialog(page, 'Pagamento da Comanda');
  await expect(payment).toBeVisible();

  // Nor can the page find out what has become of the comanda.
  await page.route('**/converter', loseAnswer, { times: 1 });
  await page.route('**/agendamentos?*', (route) => route.abort());
  await typeBlind(page, '2 Enter F2');
  await expect(page.getByText('Erro ao fechar comanda')).toBeVisible();
  await page.unroute('**/agendamentos?*');
  await button(payment, 'Voltar').click();
  await typeBlind(page, '4 Enter F2');
  await expect(page.getByText('A venda já tinha sido registrada com o pagamento anterior.')).toBeVisible();
  await expect(payment).toBeHidden();
  expect(await ask('GET', `/vendas/pending/${caio?.id}`)).toEqual([]);
});

test('a walk-in pays by PIX Online with the register closed, and is not charged again when the billing fails', async ({
  page,
}) => {
  await page.context().addInitScript(() => {
    window.print = () => {};
  });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await openComanda(page, '10:40');
  await button(page, 'Fechar comanda').click();
  await payByPixOnline(page);
  await button(page, 'Abrir caixa').click();
  await page.getByLabel('Valor inicial em caixa').press('Enter');
  await page.getByLabel('CPF obrigatório').fill('90010090851');
  await page.keyboard.press('Enter');
  await page.route(
    '**/converter',
    (route) => route.fulfill({ status: 409, json: { mensagem: 'Estoque em conferência.' } }),
    {
      times: 1,
    },
  );
  const charges = requestsTo(page, '/cobrancas');
  await button(page, 'Confirmar pagamento').click();
  await button(page, 'Registrar novamente').click();
  await expect(page.getByText('Comanda fechada')).toBeVisible();
  expect(charges).toEqual([]);

  await page.getByRole('tab', { name: 'Vendas do Dia' }).click();
  await page.getByRole('radio', { name: 'Por pagamento' }).click();
  const opening = page.waitForEvent('popup');
  await button(page, 'Imprimir').click();
  await expect((await opening).locator('body')).toContainText(/3 venda\(s\) concluída\(s\).*Pix Online/s);
});

test('a PIX Online for a comanda and an old debt is booked once, past reloads before and during its booking', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { company: barbearia, registerOpen: true, path: 'agendamento' });
  const ask = await apiAs(page, server);
  const [caio] = await ask<Cliente[]>('GET', '/clientes?search=Caio');
  const sales = () => ask<VendaBusca[]>('GET', '/vendas/search');
  const before = await sales();
  await closeWithDebts(page, 'Caio Fontana');
  await payByPixOnline(page);
  await page.getByLabel('CPF obrigatório').fill('90010090851');
  await page.keyboard.press('Enter');
  await button(page, 'Confirmar pagamento').waitFor();
  await page.reload();

  // The sale exists by then, and the first of two installments is paid.
  await page.route('**/abatimento', (route) => route.fetch().then(() => page.reload()), { times: 1 });
  await button(page, 'Confirmar pagamento').click();
  await button(page, 'Registrar novamente').click();
  await expect(page.getByText('Comanda fechada')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const [sale, ...others] = await sales();
  expect(sale).toMatchObject({ cliente: 'Caio Fontana', origemVenda: 'agendamento', formaPagamento: 'pix_online' });
  expect(others).toHaveLength(before.length);
  expect(await ask('GET', `/vendas/pending/${caio?.id}`)).toEqual([]);
  await page.reload();
  await expect(button(page, 'Comandas')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a comanda whose sale was refunded says so', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  const [sale] = await ask<VendaBusca[]>('GET', '/vendas/search?q=Eduardo');
  const [eduardo] = await ask<Cliente[]>('GET', '/clientes?search=Eduardo');
  await ask('POST', `/vendas/${sale?.id}/estorno`, { clienteId: eduardo?.id });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await button(page, 'Comandas').click();
  await page.getByRole('tab', { name: 'Fechadas' }).click();
  await button(page, 'Ver comanda').last().click();
  await expect(page.getByText('A venda desta comanda foi estornada.')).toBeVisible();
});

test('the desktop edition bills a comanda and prints the sales of the day on its own printer', async ({ ownServer }, {
  outputDir,
}) => {
  test.slow();
  const printer = await startRecordingPrinter();
  const ask = await apiAs('demo', ownServer.address, barbearia);
  await ask('POST', '/auth/salvar-ultima-empresa', { empresa_id: barbearia });
  await ask('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  const host = await startSynchronisedHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await host.page.evaluate(() => location.assign('#/agendamento'));
  // The comanda is closed before its first line stands there.
  const answerLines = await holdNext(host.page, '**/itens');
  await openComanda(host.page, 'Eduardo Pires');
  await button(host.page, 'Fechar comanda').click();
  await typeBlind(host.page, '1 Enter 4500 F2');
  answerLines();
  await button(host.page, 'Cancelar').click();
  await expect(button(host.page, 'Finalizar (F2)')).toBeEnabled();
  await typeBlind(host.page, 'F2');
  await button(host.page, 'Abrir caixa').click();
  await host.page.getByLabel('Valor inicial em caixa').press('Enter');
  await expect(host.page.getByText('Comanda fechada')).toBeVisible();
  await host.page.getByRole('tab', { name: 'Vendas do Dia' }).click();
  await host.page.getByRole('radio', { name: 'Por pagamento' }).click();
  await button(host.page, 'Imprimir').click();
  await expectPrinted(printer, /Vendas do Dia .*125,00 .*Dinheiro .*90,00/);
  await host.kill();
  printer.close();
});

test('a payment outlives the connection, and is taken once that is back', async ({ ownServer }, { outputDir }) => {
  const ask = await apiAs('demo', ownServer.address, barbearia);
  await ask('POST', '/auth/salvar-ultima-empresa', { empresa_id: barbearia });
  await ask('POST', '/caixa/abertura', { valor: 100 });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await page.clock.install();
  await logIn(page);
  await page.evaluate(() => location.assign('#/agendamento'));
  await openComanda(page, 'Eduardo Pires');
  await button(page, 'Fechar comanda').click();
  const payment = dialog(page, 'Pagamento da Comanda');
  await expect(payment).toBeVisible();
  await typeBlind(page, '2 Enter');

  await ownServer.stop();
  await passTimeUntil(page.getByText(/offline$/i).first());
  await expect(payment).toBeVisible();
  await button(payment, 'Finalizar (F2)').click();
  await passTimeUntil(page.getByText('Erro ao fechar comanda'));
  await ownServer.restart();
  await passTimeUntil(page.getByText('Online', { exact: true }));
  await button(payment, 'Finalizar (F2)').click();
  await expect(page.getByText('Comanda fechada')).toBeVisible();
  const [sale] = await ask<VendaBusca[]>('GET', '/vendas/search');
  expect(sale).toMatchObject({ cliente: 'Eduardo Pires', formaPagamento: 'pix' });
  await kill();
});

test('settings that could not be read are never written over', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  let isDown = true;
  await page.route('**/agendamentos/configuracoes', (route) => (isDown ? route.abort() : route.fallback()));
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await button(page, 'Configurações').last().click();
  const settings = dialog(page, 'Configurações de Agendamento');
  await expect(settings.getByText('Não foi possível carregar as configurações.')).toBeVisible();
  await expect(button(settings, 'Salvar')).toBeDisabled();
  isDown = false;
  await button(settings, 'Tentar Novamente').click();
  await settings.getByRole('button', { name: '45 min' }).click();
  await button(settings, 'Salvar').click();
  await expect(page.getByText('As configurações foram salvas com sucesso.')).toBeVisible();
  expect(await ask('GET', '/agendamentos/configuracoes')).toMatchObject({
    intervalo_minutos: 45,
    link_agendamento: 'figueira-torta',
    link_ativado: true,
  });
});

/** Up to the payment, which is to settle all that the customer owes. */
async function closeWithDebts(page: Page, customer: string): Promise<void> {
  await openComanda(page, customer);
  await button(page, 'Fechar comanda').click();
  await button(page, 'Selecionar todas').click();
  await button(page, 'Incluir selecionadas').click();
}

/** From the agenda, by the customer's name or the hour. */
async function openComanda(page: Page, text: string): Promise<void> {
  await button(page, 'Comandas').click();
  await page.getByRole('row').filter({ hasText: text }).getByRole('button').click();
}

async function payByPixOnline(page: Page): Promise<void> {
  const payment = dialog(page, 'Pagamento da Comanda');
  await payment.getByRole('button', { name: /Pix online/i }).click();
  await payment.getByRole('button', { name: /Continuar/ }).click();
  await payment.getByRole('button', { name: /Gerar Pix/ }).click();
}

async function slowly(route: Route): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, 500));
  await route.fallback();
}

async function loseAnswer(route: Route): Promise<void> {
  await route.fetch();
  await route.abort();
}

function requestsTo(page: Page, path: string): string[] {
  const urls: string[] = [];
  page.on(
    'request',
    (request) => request.method() === 'POST' && request.url().includes(path) && urls.push(request.url()),
  );
  return urls;
}
