import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { read } from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { demoEmpresa, mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test as desktopTest } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test.beforeEach(({ context }) =>
  context.addInitScript(() => {
    if (location.host) localStorage.setItem('clientes-view-mode', 'list');
    window.print = () => {
      const text = document.body.textContent.replace(/\s+/g, ' ');
      localStorage.printed = JSON.stringify([...JSON.parse(localStorage.printed ?? '[]'), text]);
      dispatchEvent(new Event('afterprint'));
    };
  }),
);

test('row, histories and receipts name the same debt before and after installments are paid', async ({
  page,
  server,
}) => {
  await sellInInstallments(await apiAs('demo', server), customerId('Íris Camargo'));
  await openAs(page, 'demo', { path: 'clientes' });
  await page.getByRole('searchbox').fill('iris');
  await expect(page.getByText('Página 1 de 1 · 1 cliente(s)')).toBeVisible();
  await button(page, 'Clientes Devedores').click();
  await expect(row(page, 'Íris')).toContainText('300,00');
  await choose(page, 'Íris', 'Histórico de vendas');
  await expect(page.getByLabel('Em aberto')).toContainText(/300,00em R\$\s355,80 de compras \(2 vendas.*55,80 já pago/);
  await button(page, 'Fechar').click();
  await choose(page, 'Íris', 'Histórico de abatimentos');
  await expect(page.getByLabel('Total Abatido')).toContainText('1 abatimento realizado');
  await button(page, 'Fechar').click();

  await pickForPix(page, 'Íris');
  await page.getByLabel('Valor de abatimento').fill('14000');
  await page.getByLabel('Nova Data de Vencimento').fill(addDays(todaySaoPaulo(), 70));
  await button(page, 'Confirmar').click();
  await expect(paidDialog(page)).toContainText(/Valor total abatido.*140,00/);
  await doubleClick(button(page, 'Imprimir recibos (Enter)'));
  await expect
    .poll(() => printed(page))
    .toEqual([
      expect.stringMatching(/TOTAL ABATIDO:R\$ 100,00.*TODAS AS CONTAS\):R\$ 160,00.*Entrega/),
      expect.stringMatching(/TOTAL ABATIDO:R\$ 40,00.*TODAS AS CONTAS\):R\$ 160,00/),
    ]);
  await button(page, 'Fechar (Esc)').click();
  await expect(row(page, 'Íris')).toContainText('160,00');

  await choose(page, 'Íris', 'Histórico de abatimentos');
  await expect(page.getByLabel('Total Abatido')).toContainText('195,803 abatimentos realizados');
  await button(page, 'Reimprimir recibo').first().click();
  await expect
    .poll(async () => (await printed(page))[2])
    .toMatch(/2ª VIA.*TOTAL ABATIDO:R\$ 40,00.*RESTANTE \(ESTA VENDA\):R\$ 160,00/);
  await button(page, 'Fechar').click();
  await choose(page, 'Íris', 'Histórico de vendas');
  await page.getByRole('button', { name: /PENDENTE.*falta R\$\s160,00/ }).click();
  await expect(page.getByRole('list', { name: 'Itens' })).toContainText('Entrega');
  await button(page, 'Imprimir todas').click();
  await expect.poll(async () => (await printed(page))[3]).toMatch(/A prazo \(2x\)\s*R\$ 160,00/);
});

test('a refused payment stops neither the others nor their receipts, and their sale gets one note', async ({
  page,
  server,
}) => {
  const company = demoEmpresa('loja');
  await openAs(page, 'demo', { company, path: 'clientes?filtro=devedores', registerOpen: true });
  const api = await apiAs(page, server);
  const { id } = await api<{ id: string }>('POST', '/clientes', { nome: 'Rosa Antunes' });
  const [product] = (await api<{ data: { id: string }[] }>('GET', '/produtos?page=1&perPage=1')).data;
  await sellInInstallments(api, id, product?.id);
  const device_id = await page.evaluate(() => localStorage.tolvarin_device_id);
  await api('PATCH', '/empresa/impressao', { modo_auto_impressao_venda: 'nao_fiscal', device_id });
  await page.reload();

  let payments = 0;
  await page.route('**/abatimento', (route) =>
    ++payments === 2 ? route.fulfill({ status: 409, json: { mensagem: 'Recusado.' } }) : route.continue(),
  );
  await pickForPix(page, 'Rosa');
  await button(page, 'Confirmar').click();
  await expect(page.getByText('Erro no abatimento')).toBeVisible();
  await expect(paidDialog(page)).toContainText(/Valor total abatido.*200,00/);
  await expect.poll(() => printed(page)).toEqual(Array(2).fill(expect.stringContaining('TODAS AS CONTAS):R$ 100,00')));

  await doubleClick(button(page, 'Emitir NF'));
  await expect(button(page, 'Emitir NF')).toBeEnabled();
  await expect(page.getByText(/NFC-e emitida — Venda #/)).toHaveCount(1);
  await expect(page.getByText('Nenhuma nota pendente')).toBeHidden();
});

test('debtors are exported with their sums as numbers, and deleted only with the password', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server);
  await api('PATCH', `/clientes/${customerId('Marcos Vilela')}`, {
    nome: '=1+1',
    data_nascimento: '1990-05-20T00:00:00.000Z',
  });
  await openAs(page, 'demo', { path: 'clientes?filtro=devedores' });
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Exportar').click()]);
  expect(download.suggestedFilename()).toBe(`clientes-${todaySaoPaulo()}.xlsx`);
  expect(read(readFileSync(await download.path())).Sheets.Clientes).toMatchObject({
    '!ref': 'A1:J9',
    A2: { t: 's', v: '=1+1' },
    E2: { v: 'Campinas' },
    G2: { v: '20/05/1990' },
    H2: { t: 'n', v: 128.58 },
  });

  await page.getByRole('checkbox', { name: 'Selecionar todos' }).click();
  await button(page, 'Clientes Devedores').click();
  await button(page, 'Ir para a próxima página').click();
  await expect(row(page, 'Zilda')).toBeVisible();
  await expect(page.getByText('8 com débito')).toBeVisible();
  await button(page, 'Ir para a página anterior').click();
  await expect(page.getByText('Página 1 de 2 · 34 cliente(s)')).toBeVisible();
  for (const name of ['Débora', 'Kátia', 'Lauro']) await row(page, name).getByRole('checkbox').click();
  await page.route(
    `**/clientes/${customerId('Lauro Mendonça')}`,
    (route) => route.fulfill({ status: 409, json: { mensagem: 'Recusado.' } }),
    { times: 1 },
  );
  await button(page, 'Excluir selecionados (3)').click();
  await expect(page.getByText(/não pode ser desfeita\. Crédito que se perde: R\$\s45,00\.$/)).toBeVisible();
  await button(page, 'Excluir').click();
  const password = page.getByLabel('Senha do Proprietário');
  await password.fill('errada');
  await password.press('Enter');
  await expect(page.getByText('Senha incorreta. Tente novamente.')).toBeVisible();
  expect(await api('GET', '/clientes')).toHaveLength(34);

  await password.fill('demo1234');
  await password.press('Enter');
  await expect(page.getByText('2 cliente(s) removido(s), 1 não removido(s)')).toBeVisible();
  await expect(page.getByText('Página 1 de 2 · 32 cliente(s)')).toBeVisible();
  await expect(button(page, 'Excluir selecionados (1)')).toBeVisible();
  const [sale] = await api<VendaBusca[]>('GET', `/vendas/search?clienteId=${customerId('Kátia Nogueira')}`);
  expect(sale?.cliente).toBe('Kátia Nogueira');
});

desktopTest(
  'without the server a debt is found and paid, and the server learns of it once',
  async ({ ownServer }, { outputDir }) => {
    desktopTest.slow();
    const printer = await startRecordingPrinter();
    const api = await apiAs('demo', ownServer.address);
    await api('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
    await sellInInstallments(api, customerId('Caio Fontana'));
    await api('POST', '/vendas', {
      cliente_id: customerId('Caio Fontana'),
      total: 8,
      items: [{ descricao: 'Entrega', quantidade: 1, valor_unitario_centavos: 800, total_centavos: 800 }],
      pagamentos: [{ metodo: 'pix', valor_centavos: 800, recebido_centavos: 800 }],
    });
    const { page, kill } = await startDesktopHost({
      userData: join(outputDir, 'user-data'),
      server: ownServer.address,
    });
    try {
      await openAtDesktop(page);
      await page.getByRole('searchbox').fill('caio');
      await payInstallment(page, /Parcela 1/);
      await button(page, 'Fechar (Esc)').click();

      await ownServer.stop();
      await expect(page.getByText('Offline', { exact: true }).first()).toBeAttached({ timeout: 20_000 });
      await expect(button(page, 'Novo Cliente')).toBeDisabled();
      await choose(page, 'Caio', 'Cobrar no WhatsApp');
      await expect(page.getByRole('dialog')).toContainText('apenas com conexão ao servidor');
      await page.keyboard.press('Escape');
      await payInstallment(page, /Parcela.*100,00/);
      await expect(page.getByText('Pagamento salvo offline')).toBeVisible();
      await button(page, 'Imprimir recibo (Enter)').click();
      await expectPrinted(printer, /100,00/);
      await button(page, 'Fechar (Esc)').click();
      await expect(row(page, 'Caio')).toContainText('100,00');

      await choose(page, 'Caio', 'Histórico de vendas');
      await expect(page.getByLabel('Em aberto')).toContainText(/100,00em.*208,00 já pago/);
      await button(page, 'Imprimir todas').click();
      await expect.poll(() => printer.jobs.length).toBe(2);
      await button(page, 'Fechar').click();
      await choose(page, 'Caio', 'Histórico de abatimentos');
      await expect(page.getByLabel('Total Abatido')).toContainText('200,002 abatimentos');
      await button(page, 'Reimprimir recibo').first().click();
      await expect.poll(() => printer.jobs.length).toBe(3);
      await button(page, 'Fechar').click();
      await page.getByRole('searchbox').clear();
      await button(page, 'Aniversariantes').click();
      await expect(page.getByText(/Página 1 de 1 · [2-4] cliente/)).toBeVisible();
      await button(page, 'Com Crédito').click();
      await expect(page.getByRole('row')).toContainText(['Cliente', 'Débora', 'João', 'Olga']);

      await ownServer.restart();
      const payments = () => api('GET', `/clientes/${customerId('Caio Fontana')}/abatimentos`);
      await expect.poll(payments, { timeout: 40_000 }).toMatchObject([{ valor: 100 }, { valor: 100 }]);
      await button(page, 'Clientes Devedores').click();
      await expect(row(page, 'Caio')).toContainText('100,00');
    } finally {
      await kill();
      printer.close();
    }
  },
);

const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
const customerId = (name: string) => demoId('cliente', `${mercado} ${name}`);
const row = (page: Page, name: string) => page.getByRole('row', { name });
const paidDialog = (page: Page) => page.getByRole('dialog', { name: 'Abatimento registrado com sucesso!' });
const printed = (page: Page) => page.evaluate<string[]>(() => JSON.parse(localStorage.printed ?? '[]'));

async function choose(page: Page, customer: string, action: string) {
  await button(row(page, customer), 'Ações').click();
  await page.getByRole('menuitem', { name: action }).click();
}

async function openAtDesktop(page: Page) {
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.evaluate(() => {
    location.hash = '/clientes';
  });
  await button(page, 'Visualizacao em lista').click();
}

async function payInstallment(page: Page, installment: RegExp) {
  await pickForPix(page, 'Caio', installment);
  await button(page, 'Confirmar').click();
}

async function pickForPix(page: Page, customer: string, entry = /Selecionar todos/) {
  await choose(page, customer, 'Pendentes');
  await page.getByRole('dialog').getByRole('checkbox', { name: entry }).first().click();
  await button(page, 'Próximo').click();
  await page.getByRole('radio', { name: 'PIX' }).click();
  await button(page, 'Próximo').click();
}

function sellInInstallments(api: CallApi, cliente_id: string, produto_id?: string) {
  return api('POST', '/vendas', {
    cliente_id,
    total: 300,
    items: [
      { produto_id, descricao: 'Entrega', quantidade: 1, valor_unitario_centavos: 30_000, total_centavos: 30_000 },
    ],
    pagamentos: [30, 60, 90].map((days) => ({
      metodo: 'prazo',
      valor_centavos: 10_000,
      prazo_pagamento: addDays(todaySaoPaulo(), days),
    })),
  });
}
