import type { Page } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scanKeys } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { addToOrder, button, dialog, holdNext, pickProduct, sendButton } from '../../testing/browser/ordering.ts';

const beginning = { company: bar, path: 'comandas', registerOpen: true };

async function scanCard(page: Page, code: string, at?: number): Promise<void> {
  await page.getByRole('button', { name: 'Ler Comanda ou Cartão' }).click();
  await expect(page.getByPlaceholder('Aguardando leitura...')).toBeFocused();
  await scanKeys(page, `${code}\n`, at);
}

test('an unknown card opens a comanda, finds it again, and is free after the close', async ({ page, server }) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const form = page.getByRole('dialog', { name: 'Nova Comanda' });
  const details = dialog(page, 'Detalhes da comanda');
  const search = page.getByRole('searchbox');

  await scanCard(page, 'TAM-0042');
  await expect(page.getByText('Novo cartão')).toBeVisible();
  await expect(form.getByLabel('Cartão')).toHaveValue('TAM-0042');
  // Whoever sees nothing happen reads the card again.
  await page.keyboard.type('TAM-0042\nTAM-0042\n');
  await expect(form.getByLabel('Cartão')).toHaveValue('TAM-0042');
  await form.getByLabel('Nome').fill('Rita');
  // The server takes the first try, whose answer is lost.
  await page.route('**/api/comandas', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await form.getByRole('button', { name: 'Criar Comanda' }).click();
  await expect(form.getByText('Não conseguimos conectar')).toBeVisible();
  await form.getByRole('button', { name: 'Criar Comanda' }).dblclick();
  await expect(form).toBeHidden();
  await expect(search).toBeFocused();
  const opened = (await api<Comanda[]>('GET', '/comandas')).filter(({ cliente_nome }) => cliente_nome === 'Rita');
  expect(opened).toMatchObject([{ mesa_id: null, cartao_codigo_barras: 'TAM-0042' }]);

  await scanKeys(page, 'TAM-0042\n');
  await expect(details).toContainText('Rita');
  await page.keyboard.press('Escape');

  await page.getByRole('radio', { name: 'Comanda' }).click();
  const tile = page.getByRole('button', { name: /TAM-0042/ });
  await search.fill('Rita');
  await tile.click();
  await expect(details).toContainText('Rita');
  await page.keyboard.press('Escape');
  await page.keyboard.type('0042');
  await expect(search).toHaveValue('0042');
  const path = `/comandas/${opened[0]?.id}`;
  await api('POST', `${path}/itens/lote`, {
    itens: [{ descricao: 'Chope', quantidade: 1, valor_unitario_centavos: 1000 }],
  });
  await expect(tile).toContainText('10,00');
  await api('POST', `${path}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: 1000 }] });
  await expect(tile).toBeHidden();
  // No hand takes a card so soon after typing.
  await scanCard(page, 'TAM-0042', Date.now() + 600);
  await expect(page.getByText('Cartão 0042 sem comanda aberta.')).toBeVisible();
  await expect(form.getByLabel('Nome')).toHaveValue('');
});

test('the next card is scanned while the last order travels, and a new one may have the number of a comanda', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', beginning);
  const api = await apiAs(page, server);
  const { numero } = await api<Comanda>('POST', '/comandas', { cliente_nome: 'Rita', cartao_codigo: 'TAM-0042' });
  // As two stations name them, one of them without a connection.
  for (const cliente_nome of ['Ana', 'Bia']) await api('POST', '/comandas', { cliente_nome, numero: '0900' });
  const details = dialog(page, 'Detalhes da comanda');
  const cardField = dialog(page, 'Nova Comanda').getByLabel('Cartão');
  await scanCard(page, 'TAM-0007');
  await button(details, 'Adicionar Produto').click();
  await pickProduct(page, 'Pudim de Leite');
  await addToOrder(page);
  await sendButton(page).focus();
  await scanKeys(page, 'TAM-0042\n');
  const answerOrder = await holdNext(page, '**/itens/lote');
  await sendButton(page).click();
  // Some scanners press Enter twice.
  await scanKeys(page, 'TAM-0042\n\n');
  await expect(details).toContainText('Rita');
  answerOrder();
  await expect(page.getByText('Pedido enviado')).toBeVisible();
  await expect(details).toContainText('Nenhum item adicionado');

  await button(details, 'Adicionar Produto').focus();
  const answerLookup = await holdNext(page, '**/comandas/cartoes/**');
  const scannedAt = Date.now();
  // The scanner reads the card once more, and the dialog opens in the middle of its code.
  await scanKeys(page, `${numero}\n\n${numero.slice(0, 2)}`, scannedAt);
  answerLookup();
  await expect(cardField).toBeFocused();
  const secondLookup = page.waitForResponse('**/comandas/cartoes/**');
  await scanKeys(page, `${numero.slice(2)}\n`, scannedAt);
  await (await secondLookup).finished();
  await expect(cardField).toHaveValue(numero);
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: 'Ler Comanda ou Cartão' }).click();
  await page.getByPlaceholder('Aguardando leitura...').pressSequentially(numero, { delay: 150 });
  await page.keyboard.press('Enter');
  await expect(details).toContainText('Rita');

  await scanKeys(page, '0900\n');
  await expect(page.getByText('Há mais de uma comanda #0900')).toBeVisible();
  await expect(details).toBeHidden();

  await button(page, 'Ler Comanda ou Cartão').click();
  await expect(page.getByPlaceholder('Aguardando leitura...')).toBeFocused();
  await scanKeys(page, 'C13\n');
  await expect(cardField).toHaveValue('C13');
});

test("a printed account stops orders on every device until the owner's password", async ({
  page,
  browser,
  baseURL,
}) => {
  await openAs(page, 'demo', beginning);
  await page.getByRole('main').getByRole('button', { name: 'Configurações' }).click();
  await page.getByRole('switch', { name: /Travar mesa/ }).click();
  await page.getByRole('button', { name: 'Salvar configurações' }).click();
  const waiter = await browser.newPage({ baseURL });
  await openAs(waiter, 'gerente', { company: bar, path: 'comandas' });
  for (const device of [page, waiter]) await scanCard(device, 'TAM-0007');
  const order = waiter.getByRole('button', { name: 'Adicionar Produto' });
  await expect(order).toBeEnabled();

  await page.getByRole('button', { name: /Imprimir/ }).click();
  await expect(waiter.getByRole('button', { name: 'Mesa travada', exact: true })).toBeDisabled();
  await page.getByRole('button', { name: 'Liberar mesa' }).click();
  await page.getByLabel('Senha do Proprietário').fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(order).toBeEnabled();
  await waiter.close();
});

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 820, height: 1180 }, hasTouch: true, isMobile: true });

  test('its camera reads a card with the bundled decoder, and is released', async ({ page, server }) => {
    await page.route(
      (url) => url.origin !== server,
      (route) => route.abort(),
    );
    await openAs(page, 'demo', beginning);
    const camera = await page.evaluateHandle(showCardToCamera);
    await page.getByRole('button', { name: 'Ler código de barras' }).click();
    await expect(page.getByRole('dialog', { name: 'Nova Comanda' }).getByLabel('Cartão')).toHaveValue('96385074');
    expect(await camera.evaluate(({ active }) => active)).toBe(false);
  });
});

/** Runs in the page: its camera sees the EAN-8 96385074. */
function showCardToCamera(): MediaStream {
  const bars = '1010001011010111101111010110111010101001110111001010001001011100101';
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const picture = canvas.getContext('2d') as CanvasRenderingContext2D;
  setInterval(() => {
    picture.fillStyle = 'white';
    picture.fillRect(0, 0, 640, 360);
    picture.fillStyle = 'black';
    for (const [place, bar] of [...bars].entries()) if (bar === '1') picture.fillRect(120 + place * 6, 100, 6, 160);
  }, 100);
  const stream = canvas.captureStream();
  navigator.mediaDevices.getUserMedia = async () => stream;
  return stream;
}
