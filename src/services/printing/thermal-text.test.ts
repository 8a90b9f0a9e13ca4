import { tmpdir } from 'node:os';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ChromiumHiddenPages } from '../../main/shell/chromium-hidden-pages.ts';
import type { HiddenPage } from '../../main/shell/desktop-shell.ts';
import { requireChromium } from '../../main/shell/find-chromium.ts';
import { extractThermalPrintText, getThermalColumns } from './thermal-text.ts';

const hiddenPages = new ChromiumHiddenPages(requireChromium(), tmpdir());
let page: HiddenPage;
beforeAll(async () => {
  page = await hiddenPages.open();
});
afterAll(() => hiddenPages.close());

const sale = `
  <div class="receipt-root"><div class="receipt-copy">
    <div class="center">
      <div class="bold">Empório São João da Boa Vista</div>
      <div>Rua das Flores, 1200, loja 3, Centro Histórico de Paraty</div>
      <div>Cliente: Maria Aparecida dos Santos Albuquerque e Silva</div>
    </div>
    <hr>
    <div><strong>CUPOM NÃO FISCAL</strong></div>
    <div>DATA DA VENDA: 21/12/2026, 14:05</div>
    <table class="items-table">
      <thead><tr><th>ITEM</th><th>QTD</th><th>VALOR</th></tr></thead>
      <tr><td>Feijão à moda da casa</td><td>2&nbsp;un</td><td>59,80</td></tr>
      <tr><td colspan="3">Bacon +R$ 3,00</td></tr>
      <tr class="item-separator"><td colspan="3"></td></tr>
      <tr><td>Suco</td><td>1&nbsp;un</td><td>9,00</td></tr>
    </table>
    <hr>
    <table>
      <tr><td colspan="2">DINHEIRO</td><td>R$&nbsp;70,00</td></tr>
      <tr><td colspan="2">TROCO</td><td>R$&nbsp;1,20</td></tr>
    </table>
    <div data-qr="https://nfce.example/?p=35|2|1"><svg><text>QR</text></svg></div>
    <div class="center">Volte sempre!</div>
  </div></div>`;

test('a sale receipt at 48 columns', async () => {
  expect(await read(sale, 80)).toEqual([
    '<LS sale><S N><a C><E 1>Emporio Sao Joao da Boa Vista',
    '<S N><E 0>Rua das Flores, 1200, loja 3, Centro Historico',
    'de Paraty',
    'Cliente: Maria Aparecida dos Santos Albuquerque',
    'e Silva',
    '<S N><a L><S N>------------------------------------------------',
    '<E 1>CUPOM NAO FISCAL',
    '<S N><E 0>DATA DA VENDA: 21/12/2026, 14:05',
    '<a L><S N><E 1>ITEM               QTD                     VALOR',
    '<E 0>Feijao a moda da   2 un                    59,80',
    'casa               ',
    '------------------------------------------------',
    'Suco               1 un                     9,00',
    '<S N>------------------------------------------------',
    '<a L><S N>DINHEIRO                                R$ 70,00',
    '<E 1>TROCO                                    R$ 1,20',
    '<E 0><a C><Q https://nfce.example/?p=35|2|1><a L><a C>Volte sempre!',
    // The copy is a receipt too, already written.
    '<S N><a L>',
    '<LS sale><S N>',
  ]);
});

test('a sale receipt at 32 and at 64 columns', async () => {
  expect((await read(sale, 58)).map(withoutMarks).slice(0, 14)).toEqual([
    'Emporio Sao Joao da Boa Vista',
    'Rua das Flores, 1200, loja 3,',
    'Centro Historico de Paraty',
    'Cliente: Maria Aparecida dos',
    'Santos Albuquerque e Silva',
    '--------------------------------',
    'CUPOM NAO FISCAL',
    'DATA DA VENDA: 21/12/2026, 14:05',
    'ITEM         QTD           VALOR',
    'Feijao a moda 2 un         59,80',
    'da casa      ',
    '--------------------------------',
    'Suco         1 un           9,00',
    '--------------------------------',
  ]);
  expect((await read(sale, 110)).map(withoutMarks).slice(5, 10)).toEqual([
    'DATA DA VENDA: 21/12/2026, 14:05',
    'ITEM                      QTD                              VALOR',
    'Feijao a moda da casa     2 un                             59,80',
    '----------------------------------------------------------------',
    'Suco                      1 un                              9,00',
  ]);
});

test.each([
  [58, 'Pastel          2 un     R$ 5,00', 'GARCOM: Ana           21/12/2026'],
  [80, 'Pastel                  2 un             R$ 5,00', 'GARCOM: Ana                           21/12/2026'],
  [
    110,
    'Pastel                           2 un                    R$ 5,00',
    'GARCOM: Ana                                           21/12/2026',
  ],
])('a comanda on paper of %i mm', async (width, item, waiter) => {
  const comanda = `
    <div class="receipt-root">
      <div style="font-weight: 700; text-align: center">COMANDA #12</div>
      <table><tr><td>GARÇOM:</td><td>Ana</td><td>21/12/2026</td></tr></table>
      <table class="items-table">
        <tr><td>Pastel<div>OBS: pouco sal</div><div>23:42h · Rui</div></td><td>2 un</td><td>R$ 5,00</td></tr>
      </table>
    </div>`;
  const lines = await read(comanda, width);
  expect(lines[0]).toBe('<LS comanda><S N><a C><E 1>COMANDA #12');
  const printed = lines.map((line) => withoutMarks(line).trimEnd());
  expect(printed.slice(1)).toEqual([waiter, item, 'OBS: pouco sal', '23:42h Rui']);
});

test.each([
  ['Queijo', '12,345 kg', '579,00', ['Queijo          12,345 kg 579,00']],
  ['Coca em lata 350 ml', '2 un', '9,00', ['Coca em lata    2 un        9,00', '350 ml          ']],
  ['Bateria Aurora 8', '2 un', '333,00', ['Bateria Aurora 8  2 un    333,00']],
  ['Picanha', '12,345 kg', 'R$ 1.110,93', ['Picanha         ', '12,345 kg            R$ 1.110,93']],
])('on the narrow roll the figures of "%s" stand whole and apart', async (description, quantity, value, lines) => {
  const table = `<table class="items-table"><tr><td>${description}<td>${quantity}<td>${value}</table>`;
  expect((await read(table, 58)).map(withoutMarks)).toEqual(lines);
});

test('kitchen tickets: large dishes, always a customer, no preparation time', async () => {
  const ticket = (destination: string, details: string) => `
    <main class="ticket">
      <div class="center"><div class="title">Ordem de preparo</div><div>${destination}</div></div>
      <div class="line"></div>
      <table>${details}<tr><td>TEMPO</td><td>15 min</td></tr></table>
      <div class="line"></div>
      <div><span class="item-qty">2x</span><span class="item-name">Pão de queijo</span></div>
      <div class="item-line"></div>
    </main>`;
  const html = `
    <style>.item-name { text-transform: uppercase }</style>
    ${ticket('BAR', '<tr><td>MESA</td><td>5</td></tr>')}
    ${ticket('GRELHA', '<tr><td>CLIENTE</td><td>Rui</td></tr>')}`;
  const divider = '<S N>--------------------------------';
  const dish = [divider, '<S L>2x', '<S N><S L>PAO DE QUEIJO', divider];
  expect(await read(html, 58)).toEqual([
    '<LS preparo><S N><a C><E 1><S L>Ordem de preparo',
    '<S N><E 0><S L>BAR',
    '<S N><a L><S N>--------------------------------',
    '<a L><S N>MESA                           5',
    'CLIENTE                       --',
    ...dish,
    '<LS preparo><S N><a C><E 1><S L>Ordem de preparo',
    '<S N><E 0>GRELHA',
    '<S N><a L><S N>--------------------------------',
    '<a L><S N>CLIENTE                      Rui',
    ...dish,
  ]);
});

const divider = '-'.repeat(48);
test.each([
  ['a word longer than the line', `um ${'a'.repeat(60)} dois`, ['um', 'a'.repeat(48), 'a'.repeat(12), 'dois']],
  ['dividers and breaks in a row', 'um<hr><hr><br>dois<br><br>três', ['um', divider, 'dois', '', 'tres']],
  ['loose text after bold', '<div><b>COMANDA #12</b> - MESA 5</div>', ['COMANDA #12', '- MESA 5']],
  ['what is no text', '<title>a</title><style>b</style><!-- c --><img alt="d"><svg><text>e</text></svg>', []],
  ['signs that printers lack', 'R$ 12,50 • 1ª opção', ['R$ 12,50 1 opcao']],
  [
    'such a sign at the start of a column',
    '<table class="items-table"><tr><td>Suco</td><td>× 2 un</td><td>9,00</td></tr></table>',
    [`Suco${' '.repeat(18)}2 un${' '.repeat(18)}9,00`],
  ],
  [
    'what the customer wants of a dish',
    '<table><tr><td>1</td><td><div>Pizza</div><div>Borda +R$ 6,00</div><div>Obs: Bem assada</div></td><td>R$ 60,00</td></tr></table>',
    [`1 Pizza${' '.repeat(33)}R$ 60,00`, 'Borda +R$ 6,00', 'Obs: Bem assada'],
  ],
  [
    'a dish whose name begins with a number',
    '<table><tr><td>2</td><td>4 Queijos</td><td>R$ 60,00</td></tr></table>',
    [`2x 4 Queijos${' '.repeat(28)}R$ 60,00`],
  ],
  [
    'a plain table',
    '<table><tr><td>Total</td><td>R$ 9,00</td></tr><tr><td>Só uma célula</td></tr></table>',
    [`Total${' '.repeat(36)}R$ 9,00`, 'So uma celula'],
  ],
])('%s', async (_case, html, lines) => {
  expect((await read(html, 80)).map(withoutMarks).join('\n').trimEnd()).toBe(lines.join('\n'));
});

test('a page that cannot be read gives nothing', async () => {
  const closed = await hiddenPages.open();
  await closed.close();
  expect(await extractThermalPrintText(closed, 80)).toEqual([]);
});

test.each([
  [48, 32],
  [58, 32],
  [' 58 ', 32],
  ['110', 64],
  [80, 48],
  ['58.0', 48],
  [null, 48],
])('paper of %j mm has %i columns', (width, columns) => expect(getThermalColumns(width)).toBe(columns));

/** The lines that are printed, each after the marks that lead to it. */
async function read(html: string, paperWidth: number): Promise<string[]> {
  await page.write(html);
  const segments = await extractThermalPrintText(page, paperWidth);
  const printed = segments.map(({ t, v }) => {
    if (t === 'b') return '\n';
    return t === 'l' || t === 'd' ? `${v}\n` : `<${t} ${v}>`;
  });
  return printed.join('').replace(/\n$/, '').split('\n');
}

function withoutMarks(line: string): string {
  return line.replace(/<[^>]*>/g, '');
}
