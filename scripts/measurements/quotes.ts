import { expect, type Page } from '@playwright/test';
import { CARD, timeCardDrops } from './frame/card-drops.ts';
import { productName, startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { timeOtherRows, timeUntilShown } from './frame/stopwatch.ts';

// How long people wait for one of 5,000 quotes, and while they write a long one.
const ROUNDS = 5;
const SEARCH_PAUSE = 300;
const LINES = 100;
const EDITOR_KEY_MS = 50;
const JOBS = 200;
/** The board shows the last twenty of the forty that are finished. */
const SHOWN_JOBS = 180;
const BOARD_MS = 500;

const shop = await startLargeShop();
const longQuote = await storeLongQuote();
await measureAtStation(shop, async (page) => {
  await page.waitForLoadState('networkidle');
  const menu = page.getByRole('link', { name: 'Orçamentos' });
  report('Do menu aos orçamentos', [await timeOtherRows(page, () => menu.click())], limits.screen);

  const pages: number[] = [];
  const turn = page.getByRole('button', { name: 'Ir para a próxima página' });
  while (pages.length < ROUNDS) pages.push(await timeOtherRows(page, () => turn.click()));
  report('Do clique à próxima página', pages, limits.screen);

  const filters: number[] = [];
  for (const status of ['Emitido', 'Entregue', 'Finalizado', 'Todos']) {
    await page.getByRole('combobox', { name: 'Status' }).click();
    filters.push(await timeOtherRows(page, () => page.getByRole('option', { name: status }).click()));
  }
  report('Da escolha de um status à lista', filters, limits.screen);

  const searches: number[] = [];
  for (const numero of ['4321', '1234', '77', '2500', '3999']) {
    await page.getByRole('searchbox').selectText();
    searches.push((await timeOtherRows(page, () => page.keyboard.type(numero))) - SEARCH_PAUSE);
  }
  report('Do fim da pausa da busca ao orçamento', searches, limits.screen);

  report(`Da tecla ao campo, com ${LINES} itens`, await timeKeys(page), EDITOR_KEY_MS);
  // The board needs the server.
  if (shop.server.server.listening) await measureBoard(page);
  await page.getByRole('link', { name: 'Produtos' }).click();
  // The round without the server must not find these pages in the cache.
  await page.reload();
  await menu.waitFor();
});

async function storeLongQuote(): Promise<string> {
  const { data } = (await shop.owner('GET', '/orcamentos?limit=1')).body;
  const itens = shop.codes.slice(0, LINES).map((code) => ({
    tipo: 'servico',
    descricao: productName(code),
    quantidade: 1,
    preco_unitario_centavos: 499,
  }));
  const { status, body } = await shop.owner('POST', '/orcamentos', {
    cliente_id: data[0].cliente_id,
    validade: '2099-12-31',
    itens,
  });
  expect(status).toBeLessThan(300);
  return body.id;
}

async function measureBoard(page: Page): Promise<void> {
  const board = page.getByRole('link', { name: 'Pedidos' });
  const opened = await timeUntilShown(page, { selector: CARD }, () => board.click());
  report(`Do menu ao quadro com ${JOBS} pedidos`, [opened], BOARD_MS);
  // The cards below the first screenful follow.
  const whole = await timeUntilShown(page, { selector: CARD, count: SHOWN_JOBS }, async () => undefined);
  report('Do menu ao último cartão', [whole]);

  report('De soltar o cartão ao cartão na coluna', await timeCardDrops(page, ROUNDS), limits.key);
}

/** Quantities typed into the last line, on which the totals depend. */
async function timeKeys(page: Page): Promise<number[]> {
  await page.evaluate((id) => {
    const path = `/orcamentos/novo?editar=${id}`;
    if (location.protocol === 'file:') location.hash = path;
    else location.assign(`/sistema${path}`);
  }, longQuote);
  await page.getByRole('main').getByRole('button', { name: 'Itens' }).click();
  const quantity = page.getByRole('textbox', { name: /^Quantidade/ }).last();
  await quantity.selectText();
  const waited: number[] = [];
  for (const typed of ['0,02', '0,22', '2,22', '22,22', '222,22']) {
    const shown = { selector: `main input[value="${typed}"]` };
    waited.push(await timeUntilShown(page, shown, () => page.keyboard.press('2')));
  }
  await page.getByRole('link', { name: 'Orçamentos' }).click();
  await page.getByRole('button', { name: 'Sair sem salvar' }).click();
  return waited;
}
