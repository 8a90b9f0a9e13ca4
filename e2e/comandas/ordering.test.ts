import { join } from 'node:path';
import { demoId } from '../../server/demo/demo-id.ts';
import { ean13 } from '../../server/demo/ean13.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scan } from '../../testing/browser/counter.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import {
  addToOrder,
  button,
  comandaCard,
  dialog,
  holdNext,
  openTable,
  pickProduct,
  sendButton,
} from '../../testing/browser/ordering.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { goBackWithin } from '../../testing/browser/way-back.ts';

const beginning = { company: bar, path: 'comandas', registerOpen: true };
const ORDERS = '**/itens/lote';

const seat = (api: CallApi, cliente_nome: string, mesa = '1') =>
  api<Comanda>('POST', '/comandas', { mesa_id: demoId('mesa', mesa), cliente_nome });

const linesOf = async (api: CallApi, { id }: Comanda) => (await api<Comanda>('GET', `/comandas/${id}`)).itens;

test('on a phone every line is ordered once and on its own comanda, whatever becomes of the answers', async ({
  page,
  server,
}) => {
  await page.setViewportSize({ width: 390, height: 780 });
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const [ana, beto] = [await seat(api, 'Ana'), await seat(api, 'Beto')];
  const summary = dialog(page, 'Resumo do pedido');
  await openTable(page, 'Salão 1');

  await button(comandaCard(page, 'Ana'), 'Adicionar produto').click();
  await pickProduct(page, 'Pudim de Leite');
  await page.getByLabel('Quantidade').press('Tab');
  await expect(page.getByLabel('Observação')).toBeFocused();
  await button(page, 'Marcar como brinde').click();
  await addToOrder(page);
  await button(summary, 'Fechar').click();
  await button(page, 'Voltar').click();

  await openTable(page, 'Salão 1');
  await button(comandaCard(page, 'Beto'), 'Adicionar produto').click();
  await pickProduct(page, 'Costela Assada');
  await expect(page.getByLabel('Digite o Peso')).toBeFocused();
  // Some scales type it.
  await scan(page, '0,385 kg');
  await expect(dialog(page, 'Confirmar produto')).toContainText('0.385 kg');
  await page.keyboard.press('Escape');
  const answerOptions = await holdNext(page, '**/componentes?*');
  await pickProduct(page, 'Pizza Meio a Meio');
  await page.getByLabel('Observação').fill(' bem assada ');
  await page.keyboard.press('F2');
  answerOptions();
  await page.getByRole('button', { name: 'Calabresa' }).click();
  await page.keyboard.press('F2');
  await page.getByRole('button', { name: 'Carne-seca' }).click();
  await page.getByLabel('Quantidade').fill('1,5');
  // The next article's barcode is no quantity of this one, and no note for the kitchen.
  await scan(page, ean13(2000));
  await page.getByLabel('Observação').focus();
  await scan(page, ean13(2000), Date.now() + 500);
  await page.keyboard.press('F2');
  await expect(summary.getByRole('listitem')).toHaveText([/1,5x Pizza Meio a Meio.*87,75/]);

  // The server takes the first try, whose answer is lost. A drink is added while the second one travels.
  await page.route(ORDERS, (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await sendButton(page).click();
  const failure = page.getByText(/^Erro ao enviar pedido da comanda #/);
  await expect(failure).toBeVisible();
  const answerOrder = await holdNext(page, ORDERS);
  await sendButton(page).click();
  await button(page, 'Adicionar mais produtos').click();
  await pickProduct(page, 'Chope 300 ml');
  await addToOrder(page);
  answerOrder();
  await expect(summary.getByRole('listitem')).toHaveText([/1x Chope/]);
  await expect(failure).toBeHidden();
  await sendButton(page).dblclick();
  await expect(button(comandaCard(page, 'Beto'), 'Adicionar produto')).toBeFocused();

  await button(comandaCard(page, 'Ana'), 'Adicionar produto').click();
  await expect(summary).toBeVisible();
  await scan(page, ean13(2014));
  await addToOrder(page);
  await sendButton(page).click();
  await expect(summary).toBeHidden();
  expect(await linesOf(api, ana)).toMatchObject([
    { descricao: 'Pudim de Leite', brinde: true, total_centavos: 0 },
    { descricao: 'Água com Gás 350 ml' },
  ]);
  expect(await linesOf(api, beto)).toMatchObject([
    { total_centavos: 8775, observacoes: 'bem assada', componentes: [{ nome: 'Calabresa' }, { nome: 'Carne-seca' }] },
    { descricao: 'Chope 300 ml', quantidade: 1 },
  ]);
});

test.describe('with a finger', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

  test('the back gesture leaves one dialog after the other, and what was chosen stays', async ({ page }) => {
    await openAs(page, 'demo', beginning);
    await openTable(page, 'Salão 3');
    await button(comandaCard(page, 'Marina'), 'Adicionar produto').click();
    await pickProduct(page, 'Pudim de Leite');
    await addToOrder(page);
    await expect(dialog(page, 'Resumo do pedido')).toBeVisible();
    const entry = () => page.evaluate('navigation.currentEntry.key');
    const used = await entry();
    await page.goBack();
    await expect(dialog(page, 'Resumo do pedido')).toBeHidden();
    await expect.poll(entry, "Chrome's own button would pass over a new one").toBe(used);

    await button(comandaCard(page, 'Marina'), 'Adicionar produto').click();
    await expect(dialog(page, 'Resumo do pedido').getByRole('listitem')).toHaveText([/1x Pudim/]);
    await goBackWithin(page);
    await expect(dialog(page, 'Detalhes da Mesa 3')).toBeVisible();
    await page.goBack();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page).toHaveURL(/comandas$/);

    await page.reload();
    await page.getByRole('button', { name: /1 item não enviado/ }).click();
    await button(comandaCard(page, 'Marina'), 'Abrir comanda').click();
    await button(dialog(page, 'Detalhes da comanda'), 'Ver pedido').click();
    await sendButton(page).click();
    await expect(dialog(page, 'Detalhes da comanda')).toContainText('Pudim');
    await expect(page.getByText('não enviado')).toHaveCount(0);
  });
});

test('a partly paid comanda is billed with another for what it still owes, and two others move', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const { id } = await seat(api, 'Ana', '13');
  const itens = [{ descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 2000, brinde: false }];
  await api('POST', `/comandas/${id}/itens/lote`, { itens });
  await api('POST', '/empresa/impressao-documentos/historico', {
    ...{ tipo_origem: 'comanda', tipo_documento: 'recibo_comanda', origem_id: id, status: 'sucesso' },
    payload_snapshot: { couvert_quantidade_pessoas: 2 },
  });
  for (const name of ['Beto', 'Caio', 'Duda']) await seat(api, name, '13');
  await page.getByRole('list', { name: 'Mesas' }).getByRole('button', { name: /^13/ }).click();

  for (const name of ['Beto', 'Caio']) await comandaCard(page, name).getByRole('checkbox').click();
  await button(page, 'Mudar de Mesa (2)').click();
  await button(page, 'Mesa 2, Livre').click();
  await button(page, 'Mudar de Mesa').dblclick();
  await expect(page.getByText('2 comanda(s) movida(s) para a mesa 2')).toBeVisible();
  await expect(page.getByText('Comandas Abertas (3)')).toBeVisible();

  // 130,00 and its fee of 13,00, less the 50,00 that were paid, and Ana's 20,00.
  for (const name of ['Turma do Vôlei', 'Ana', 'Duda']) await comandaCard(page, name).getByRole('checkbox').click();
  await expect(page.getByText('Total: R$ 113,00')).toBeVisible();
  await button(page, 'Faturar selecionadas').click();
  await page.getByRole('combobox', { name: 'Forma de Pagamento' }).click();
  await page.getByRole('option', { name: 'Dinheiro' }).click();
  await expect(page.getByLabel('Pessoas', { exact: true }), "two on Ana's printed account, and Duda").toHaveValue('3');
  await page.getByLabel('Desconto (R$)').fill('300');
  await expect(page.getByLabel('Total a pagar'), "with Ana's fee of 2,00").toHaveText('R$ 139,00');
  await page.getByLabel('Valor Recebido (R$)').pressSequentially('15000');
  await button(page, 'Continuar').click();
  await button(page, 'Confirmar').click();
  await expect(dialog(page, 'Comandas finalizadas!')).toContainText('189,00');
  await page.keyboard.press('Escape');
  await expect(page.getByText('Nenhuma comanda aberta')).toBeVisible();
});

test('what is ordered without the server arrives once, with its options', async ({ ownServer }, { outputDir }) => {
  test.slow();
  await (await apiAs('demo', ownServer.address))('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  const api = await apiAs(page, ownServer.address);
  await page.getByRole('link', { name: 'Comandas', includeHidden: true }).dispatchEvent('click');
  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true }).first()).toBeAttached({ timeout: 20_000 });

  await openTable(page, 'Salão 3');
  await button(page, 'Abrir comanda').click();
  await button(page, 'Adicionar Produto').click();
  await expect(page.getByLabel('Pesquisar produto')).toBeFocused();
  await pickProduct(page, 'Caipirinha de Limão');
  await page.getByRole('button', { name: /^Mel/ }).click();
  await addToOrder(page);
  await button(page, 'Adicionar mais produtos').click();
  await pickProduct(page, 'Pudim de Leite');
  await addToOrder(page);
  await sendButton(page).click();
  await expect(page.getByRole('list', { name: 'Itens da comanda' })).toContainText(/Caipirinha.*24,00/);

  await ownServer.restart();
  const [comanda] = await api<[Comanda]>('GET', `/comandas?status=aberta&mesa_id=${demoId('mesa', '3')}`);
  const added = async () => (await linesOf(api, comanda))?.slice(3);
  await expect
    .poll(added, { timeout: 30_000 })
    .toMatchObject([{ total_centavos: 2400, componentes: [{ nome: 'Mel' }] }, { descricao: 'Pudim de Leite' }]);
  await kill();
});
