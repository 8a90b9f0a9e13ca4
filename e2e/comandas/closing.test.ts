import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { VendaBusca, VendaDetalhe } from '../../src/renderer/sales/venda-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scan, scanKeys } from '../../testing/browser/counter.ts';
import { beans } from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { button, comandaCard, dialog, openTable } from '../../testing/browser/ordering.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test as testWithStoppableServer } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

const beginning = { company: bar, path: 'comandas', registerOpen: true };
const beer = 'Cerveja Pilsen 600 ml';
const beerId = demoId('produto', `${bar} ${beer}`);

test('three payers, a lost answer, a reversal and one more drink make one sale with its note', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const stock = async () => (await api<{ estoque: number }>('GET', `/produtos/${beerId}`)).estoque;
  const stockBefore = await stock();
  await issueNotes(api);
  const { id } = await seatRita(api);
  // A waiter's phone has printed the account.
  await api('POST', '/empresa/impressao-documentos/historico', {
    ...{ tipo_origem: 'comanda', tipo_documento: 'recibo_comanda', origem_id: id, status: 'sucesso' },
    payload_snapshot: { couvert_quantidade_pessoas: 4 },
  });
  await page.reload();
  const closing = await openClosing(page);
  const payers = closing.getByRole('region', { name: 'Pagamentos a registrar' }).getByRole('listitem');
  const paid = closing.getByRole('region', { name: 'Quem já pagou' }).getByRole('listitem');

  const persons = closing.getByLabel('Pessoas', { exact: true });
  async function splitInThree() {
    await closing.getByRole('radio', { name: 'Dividir conta' }).click();
    await closing.getByLabel(/entre quantas pessoas/).fill('3');
    await button(closing, 'Gerar divisão').click();
  }
  await splitInThree();
  await expect(persons, 'as on the paper, whoever pays').toHaveValue('4');
  await persons.fill('5');
  await closing.getByRole('radio', { name: 'Pagamento único' }).click();
  await expect(closing.getByLabel('Total a pagar')).toHaveText('R$ 155,00');
  await button(closing, 'Cancelar').click();
  await button(page, 'Finalizar Comanda').click();
  await splitInThree();
  await expect(persons).toHaveValue('5');
  await closing.getByRole('checkbox', { name: /Couvert/ }).click();
  await expect(payers.first().getByLabel('Valor')).toHaveValue('36,67');
  await expect(payers.last().getByLabel('Valor')).toHaveValue('36,66');
  await button(payers.last(), 'Remover pagamento').click();
  for (const [position, name] of ['Ana', 'Beto'].entries()) {
    await payers.nth(position).getByLabel('Nome').fill(name);
    await payers.nth(position).getByLabel('Valor').fill('2000');
    await payers.nth(position).getByLabel('Forma de pagamento').click();
    await page.getByRole('option', { name: position ? 'Dinheiro' : 'Pix', exact: true }).click();
  }
  await payers.last().getByLabel('Recebido').fill('5000');

  await page.route('**/pagamentos-parciais', async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    await route.fetch();
    await route.abort();
    await page.unroute('**/pagamentos-parciais');
  });
  await button(closing, 'Registrar 2 pagamentos').click();
  await expect(page.getByText('Confira quem já pagou antes de tentar de novo.')).toBeVisible();
  await expect(paid).toHaveCount(2);
  await button(closing, 'Registrar 2 pagamentos').dblclick();
  await expect(page.getByText('Troco: R$ 30,00. Restam')).toBeVisible();
  await expect(payers).toHaveCount(0);
  await expect(paid).toHaveText([/Ana/, /Beto/]);

  await button(paid.first(), 'Estornar pagamento').dblclick();
  await expect(paid).toHaveText([/Beto/]);
  await button(closing, 'Adicionar mais um pagamento').click();
  await order(api, id, 1);
  await expect(closing.getByLabel('Total a pagar')).toHaveText('R$ 101,00');
  await expect(closing.getByText('O total da comanda mudou. Confira o valor de cada um.')).toBeVisible();
  await payers.getByLabel('Forma de pagamento').click();
  await page.getByRole('option', { name: 'Cartão de débito' }).click();
  await button(closing, 'Registrar pagamento').click();
  await expect(page.getByText('Comanda fechada!')).toBeVisible();
  await expect(closing).toBeHidden();
  // A hasty hand has said yes, and wants no more.
  await button(page, 'Sim, adicionar').click();
  await expect(page.getByPlaceholder('Nome do cliente')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(dialog(page, 'NFC-e Autorizada!')).toBeVisible();

  expect(await lastSale(api)).toMatchObject({ valorTotal: 121, pagamentos: { length: 2 } });
  expect(await stock()).toBe(stockBefore - 11);
});

test('a small laptop that enlarges all has the closing of a comanda in sight', async ({ page }) => {
  await page.setViewportSize({ width: 1093, height: 465 });
  await openAs(page, 'demo', beginning);
  await openTable(page, 'Varanda 5');
  await button(comandaCard(page, 'Turma do Vôlei'), 'Abrir comanda').click();
  await expect(page.getByRole('list', { name: 'Itens da comanda' })).toContainText('Batata Frita');
  await expect(button(page, 'Finalizar Comanda')).toBeInViewport({ ratio: 1 });
});

test('a partly paid comanda is charged its balance, and nothing while that is unknown', async ({ page, server }) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const closing = await openClosing(page, 'Varanda 5', 'Turma do Vôlei');
  await expect(closing.getByLabel('Total a pagar')).toHaveText('R$ 93,00');
  await page.keyboard.press('Escape');
  await expect(closing).toBeHidden();

  // What was read then may have been overtaken by another till.
  await page.route('**/pagamentos-parciais', (route) => route.abort());
  await button(page, 'Finalizar Comanda').click();
  await chooseMethod(page, 'Pix');
  await expect(closing.getByText('Não foi possível consultar os pagamentos já feitos.')).toBeVisible();
  await expect(button(closing, 'Continuar')).toBeDisabled();
  // The page asks again by itself, too, and then the button goes.
  let answerPayments = () => {};
  const answered = new Promise<void>((resolve) => (answerPayments = resolve));
  await page.route('**/pagamentos-parciais', (route) => answered.then(() => route.continue()));
  await button(closing, 'Tentar Novamente').click();
  answerPayments();
  await expect(closing.getByLabel('Total a pagar')).toHaveText('R$ 93,00');

  await chooseMethod(page, 'Pagamento misto');
  for (const [name, amount] of [
    ['Flávia', '1000'],
    ['Amanda', ''],
  ] as const) {
    await api('PATCH', `/clientes/${await customerId(api, name)}`, { limite_devedor: 50 });
    await closing.getByRole('combobox', { name: 'Forma', exact: true }).click();
    await page.getByRole('option', { name: 'A prazo' }).click();
    await closing.getByLabel('Valor (R$)').fill(amount);
    await chooseCustomer(page, name);
    await button(closing, 'Adicionar').click();
  }
  await button(closing, 'Continuar').dblclick();
  await expect(closing).toContainText(/Consumo.*130,00.*Taxa de serviço.*13,00.*Total.*93,00/);
  await button(closing, 'Confirmar').click();
  await button(dialog(page, 'Limite de crédito excedido'), 'Cancelar').click();
  await button(closing, 'Confirmar').click();
  for (const name of ['Flávia', 'Amanda']) {
    const limit = page.getByRole('dialog', { name: 'Limite de crédito excedido' }).filter({ hasText: name });
    await expect(limit.getByPlaceholder('Digite a senha')).toHaveValue('');
    await limit.getByPlaceholder('Digite a senha').fill('demo1234');
    await button(limit, 'Autorizar venda').click();
  }
  await expect(dialog(page, 'Comanda finalizada!')).toContainText('143,00');
  const { id } = await lastSale(api);
  expect(await api('GET', '/vendas/contas-receber')).toContainEqual(expect.objectContaining({ id }));

  await scanKeys(page, 'TAM-0007\n');
  await expect(dialog(page, 'Detalhes da comanda')).toContainText('Cartão: 0007');
  await expect(dialog(page, 'Comanda finalizada!')).toBeHidden();
});

test('a bill that changes or is closed under the cashier is not confirmed as it was', async ({ page, server }) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const { id } = await seatRita(api);
  await page.getByRole('radio', { name: /^Comanda/ }).click();
  await page.getByRole('list', { name: 'Comandas' }).getByRole('button', { name: /Rita/ }).click();
  await button(page, 'Finalizar Comanda').click();
  await chooseMethod(page, 'Dinheiro');
  await button(page, 'Continuar').focus();
  await scan(page, beans);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.getByLabel('Valor Recebido').fill('20000');
  for (const card of ['TAM-0007', '1042']) {
    // All of it is selected.
    await page.getByLabel('Valor Recebido').click();
    await scanKeys(page, `${card}\n`);
    await expect(page.getByLabel('Valor Recebido'), "the next guest's card is no amount").toHaveValue('200,00');
  }
  await chooseMethod(page, 'Cartão de débito');
  await api('POST', '/caixa/fechamento', { valor: 100 });
  await button(page, 'Continuar').click();
  await expect(button(page, 'Confirmar')).toBeEnabled();
  await order(api, id, 1);
  await expect(page.getByText('O total da comanda mudou.')).toBeVisible();
  await expect(button(page, 'Confirmar')).toBeDisabled();
  await button(dialog(page, 'Finalizar Comanda'), 'Voltar').click();
  await button(page, 'Continuar').click();
  await button(page, 'Confirmar').click();
  await button(page.getByRole('alertdialog', { name: 'Abra o caixa para continuar' }), 'Cancelar').click();
  await expect(button(page, 'Confirmar')).toBeEnabled();

  await api('POST', `/comandas/${id}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: 11_000 }] });
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a PIX outlives a reload, is recorded again when its close fails, and its refused NFC-e is retried', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  await issueNotes(api);
  await seatRita(api);
  await page.reload();
  const closing = await openClosing(page);
  await page.getByRole('combobox', { name: 'Forma de Pagamento' }).click();
  const online = page.getByRole('option', { name: /online/i });
  await expect(online, 'no card can be charged online here').toHaveText(['Pix online']);
  await online.click();
  await chooseCustomer(page, 'Flávia');
  await button(closing, 'Continuar').click();
  await expect(page.getByLabel('CPF obrigatório')).toBeFocused();
  await page.keyboard.press('Enter');
  await button(page, 'Confirmar pagamento').waitFor();
  await page.reload();

  await page.route('**/fechar', (route) => route.abort(), { times: 2 });
  await refuseOnce(page, '**/nfce/emitir-agora', { detalhe: 'NCM inválido' });
  await api('POST', '/caixa/fechamento', { valor: 100 });
  await button(page, 'Confirmar pagamento').click();
  await button(page, 'Registrar novamente').click();
  await expect(dialog(page, 'Falha na Emissão')).toContainText('NCM inválido');
  const logged = page.waitForRequest('**/impressao-documentos/historico');
  await button(page, 'Tentar Novamente').click();
  await expect(dialog(page, 'NFC-e Autorizada!')).toBeVisible();
  expect((await logged).postDataJSON()).toMatchObject({ tipo_documento: 'cupom_fiscal_comanda' });
  expect(await lastSale(api)).toMatchObject({ valorTotal: 119, formaPagamento: 'pix_online', cliente: 'Flávia Ramos' });
  await scanKeys(page, 'TAM-0007\n');
  await expect(dialog(page, 'Detalhes da comanda')).toContainText('Cartão: 0007');
});

test('a sale without a customer takes a consumer, and asks for the recipient of its NF-e', async ({ page, server }) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  await api('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfe' });
  await seatRita(api);
  await page.reload();
  const closing = await openClosing(page);
  await chooseMethod(page, 'Pix');
  await button(closing, 'Continuar').click();
  await refuseOnce(page, '**/fechar', { mensagem: 'Tente de novo' });
  await button(closing, 'Confirmar').click();
  await expect(page.getByText('Tente de novo')).toBeVisible();
  // The server takes the closing, and the answers to both tries are lost.
  await page.route('**/fechar', (route) => route.fetch().then(() => route.abort()), { times: 2 });
  await button(closing, 'Confirmar').click();
  await button(page, 'Sim, adicionar').waitFor();
  await page.reload();
  await button(page, 'Sim, adicionar').click();
  await page.getByPlaceholder('Nome do cliente').focus();
  await scanKeys(page, 'TAM-0007\n');
  await expect(page.getByPlaceholder('Nome do cliente'), "the next guest's card is no name").toHaveValue('Rita');
  await page.getByPlaceholder('000.000.000-00').fill('90010090851');
  await button(page, 'Confirmar').click();

  await refuseOnce(page, '**/nfe/emitir-agora', { mensagem: 'SEFAZ fora do ar' });
  await button(page, 'Emitir NF-e').waitFor();
  // The next guest's card doesn't take the offer of the note away.
  await scanKeys(page, 'TAM-0007\n');
  await button(page, 'Emitir NF-e').click();
  await chooseCustomer(page, 'Escola');
  await button(page, 'Continuar').click();
  await expect(page.getByText('SEFAZ fora do ar')).toBeVisible();
  await button(page, 'Emitir NF-e').click();
  await expect(page.getByText('NF-e autorizada')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await lastSale(api)).toMatchObject({ cliente: 'Escola Pequeno Jardim', nomeConsumidor: 'Rita' });
});

testWithStoppableServer(
  'without the server a comanda is closed in cash and printed, and becomes one sale',
  async ({ ownServer }, { outputDir }) => {
    test.slow();
    const printer = await startRecordingPrinter();
    await (await apiAs('demo', ownServer.address))('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
    const { page, kill } = await startDesktopHost({
      userData: join(outputDir, 'user-data'),
      server: ownServer.address,
    });
    await logIn(page);
    const api = await apiAs(page, ownServer.address);
    await api('POST', '/caixa/abertura', { valor: 100 });
    await api('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' });
    const network = { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port };
    await api('PATCH', '/empresa/impressao', { ...network, modo_auto_impressao_venda: 'fiscal' });
    await page.reload();
    await page.getByRole('link', { name: 'Comandas' }).click();
    await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
    await seatRita(api);
    await expect(page.getByRole('button', { name: /Salão 1(?!\d)/i })).toContainText('100,00');
    await ownServer.stop();
    await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });

    // A dead line never answers.
    await page.route(/pagamentos-parciais|documentos\/historico/, () => undefined);
    await openTable(page, 'Salão 1');
    await button(comandaCard(page, 'Rita'), 'Abrir comanda').click();
    await page.getByLabel('Couvert para').fill('3');
    await button(page, 'Imprimir comanda').click();
    await expectPrinted(printer, /COUVERT \(3 PESSOAS\).*27,00.*137,00/s);
    await button(page, 'Finalizar Comanda').click();
    const closing = dialog(page, 'Finalizar Comanda');
    await chooseMethod(page, 'Dinheiro');
    await expect(closing.getByLabel('Pessoas'), 'as on the paper').toHaveValue('3');
    await closing.getByLabel('Desconto (R$)').fill('750');
    await closing.getByLabel('Valor Recebido (R$)').focus();
    // By a quick hand.
    const typedAt = Date.now() - 500;
    for (const [place, key] of [...'15000'].entries()) await scanKeys(page, key, typedAt + place * 70);
    await expect(closing.getByRole('status').filter({ hasText: 'Troco' })).toContainText('20,50');
    await scanKeys(page, '\n', typedAt + 350);
    await button(closing, 'Confirmar').dblclick();
    await expect(page.getByText('Troco: R$ 20,50. Comanda foi')).toBeVisible();
    await button(page, 'Não').click();
    await button(dialog(page, 'Comanda finalizada!'), 'Imprimir recibo').click();
    await expectPrinted(printer, /Rita.*Cerveja.*27,00.*10,00.*7,50.*129,50/is);

    await ownServer.restart();
    await page.reload();
    await expect
      .poll(() => api<ResumoCaixa>('GET', '/caixa/resumo'), { timeout: 30_000 })
      .toMatchObject({ quantidadeVendas: 1, totalVendas: 129.5 });
    expect(await lastSale(api)).toMatchObject({ valorTotal: 129.5, descontoGeralCentavos: 750 });
    expect(await api('GET', '/comandas/mesas')).toContainEqual(
      expect.objectContaining({ numero: '1', status: 'livre' }),
    );
    await kill();
    printer.close();
  },
);

/** The counter issues an NFC-e for each sale by itself. */
async function issueNotes(api: CallApi): Promise<void> {
  await api('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' });
  await api('PATCH', '/empresa/impressao', { modo_conexao: 'rede', modo_auto_impressao_venda: 'fiscal' });
}

/** On table 1, with R$ 100,00 of beer. The bar charges a cover of R$ 9,00 and a fee of 10%. */
async function seatRita(api: CallApi): Promise<Comanda> {
  const comanda = await api<Comanda>('POST', '/comandas', { mesa_id: demoId('mesa', '1'), cliente_nome: 'Rita' });
  await order(api, comanda.id, 10);
  return comanda;
}

function order(api: CallApi, comandaId: string, quantidade: number) {
  const line = { produto_id: beerId, descricao: beer, valor_unitario_centavos: 1000 };
  return api('POST', `/comandas/${comandaId}/itens/lote`, { itens: [{ ...line, quantidade }] });
}

async function openClosing(page: Page, table = 'Salão 1', guest = 'Rita') {
  await openTable(page, table);
  await button(comandaCard(page, guest), 'Abrir comanda').click();
  await button(page, 'Finalizar Comanda').click();
  return dialog(page, 'Finalizar Comanda');
}

async function chooseMethod(page: Page, name: string): Promise<void> {
  await page.getByRole('combobox', { name: 'Forma de Pagamento' }).click();
  await page.getByRole('option', { name, exact: true }).click();
}

async function chooseCustomer(page: Page, name: string): Promise<void> {
  await page.getByRole('combobox', { name: 'Cliente' }).click();
  await page.getByPlaceholder('Digite o nome, CPF/CNPJ ou telefone...').fill(name);
  await page.getByRole('option', { name }).click();
}

async function customerId(api: CallApi, name: string) {
  const [found] = await api<{ id: string }[]>('GET', `/clientes?search=${encodeURIComponent(name)}`);
  return found?.id;
}

function refuseOnce(page: Page, url: string, json: object) {
  return page.route(url, (route) => route.fulfill({ status: 409, json }), { times: 1 });
}

async function lastSale(api: CallApi): Promise<VendaDetalhe> {
  const [latest] = await api<VendaBusca[]>('GET', '/vendas/search');
  return api('GET', `/vendas/${latest?.id}`);
}
