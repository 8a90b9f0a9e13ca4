/*
 * Runs matchNotaItems against a small made-up shop and checks which article each line is linked
 * to, which barcode it keeps and how much of the list is read. Only the HTTP adapter is replaced,
 * so paging and searching go through the real client code. The adapter logs its reads of the whole
 * list in `pagesOfAll`, which matchIn resets, so a test must look at it before matching again.
 */
import { expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import type { Produto } from '../../products/produto-record.ts';
import { matchNotaItems } from './match-items.ts';
import type { ItemNotaEntrada, ItemNotaLido } from './nota-entrada-record.ts';

type Article = [nome: string, codigo: string, codigo_barras?: string];
type Found = Article | null;

/**
 * Sizes share their name and differ in their code, such as SV-35 and SV-36.
 */
const sandal = (size: number, barcode?: string): Article => ['Sandália Verão', `SV-${size}`, barcode];
const ours: Article = ['Feijão', '1001'];
const black: Article = ['Camisa Preta', 'CM'];
/**
 * The id is made of the article's own fields, so a test can tell the expected id without asking
 * the shop. Two articles alike in all three would count as one.
 */
const idOf = ([nome, codigo, barcode = '']: Article) => `${nome} ${codigo} ${barcode}`;
const refused = (article: Article) => ({ recusados: [{ id: idOf(article) } as Produto] });

// After the line come the article expected, null for none, and the mark of a doubtful match. SV-38
// beside sizes 35 and 36 fits two namesakes and neither code, so it stays unlinked; beside 35
// alone it is linked by name. A code alone links only if one article has it, and is marked
// "codigo".
test.for<[string, Article[], Partial<ItemNotaLido>, Found, ItemNotaEntrada['soCoincide']?]>([
  ['a size of its own', [sandal(35), sandal(36), sandal(37)], line(sandal(36)), sandal(36)],
  ['a size that the shop never had', [sandal(35), sandal(36)], line(sandal(38)), null],
  ['the name of the only one under another code', [sandal(35)], line(sandal(38)), sandal(35)],
  ['a name without a code here', [['Vela', '']], line(['VELA ', '7']), ['Vela', '']],
  ['a name without a code there', [['Vela', '7']], line(['Vela', '']), ['Vela', '7']],
  ['two articles of its name and code', [sandal(35, '1'), sandal(35, '2')], line(sandal(35)), null],
  ['the code of another colour', [black], line(['Camisa Branca', 'CM']), black, 'codigo'],
  ['the code of several colours', [black, ['Camisa Azul', 'CM']], line(['Camisa Branca', 'CM']), null],
  ['the code of an article with another barcode', [sandal(35, '1')], line(sandal(35, '2')), null],
  [
    'a barcode that the shop has as it is printed',
    [['Cola', '', '7 89']],
    line(['Cola', '', '789']),
    ['Cola', '', '7 89'],
  ],
  ['a barcode under another name and code', [ours, sandal(35, '1')], line(['Fava', '1001', '1']), sandal(35, '1')],
  ['a name and a code, and the barcode of another size', [ours, sandal(35, '1')], line(['Feijão', '1001', '1']), ours],
  ['the code of a refused article', [ours], { ...line(['Vela', '1001']), ...refused(ours) }, null],
  [
    'the barcode of a refused article',
    [sandal(35, '1')],
    { ...line(sandal(35, '1')), ...refused(sandal(35, '1')) },
    null,
  ],
])('a line with %s', async ([, articles, item, found, soCoincide]) => {
  const [matched] = await matchIn(articles, item);
  expect(matched).toMatchObject({ produtoExistente: found && { id: idOf(found) } });
  // Checked for undefined as well: a match that isn't in doubt must carry no mark.
  expect(matched?.soCoincide).toBe(soCoincide);
});

// Both lines bear the same name, so the shop's single size can't belong to both of them; each is
// linked but marked.
test('a size is in doubt beside another one of its note, where the shop has only one', async () => {
  const found = { produtoExistente: { id: idOf(sandal(35)) }, soCoincide: 'nome' };
  const matched = await matchIn([sandal(35)], line(sandal(38)), line(sandal(39)));
  expect(matched).toMatchObject([found, found]);
});

// True stands for a barcode taken away. "Camisa M" is itself one of the names in the note, so it
// doesn't prove one article for all sizes; "Camisa" is neither name, so its barcode stays.
test.for<[string, Article[], (string | true)[]]>([
  ['names none of them', [ours], [true, true, '2']],
  ['names none of them, though one came alone before', [['Camisa M', '', '1']], [true, true, '2']],
  ['that an article has stays with it', [['Camisa', '', '1']], ['1', '1', '2']],
])('a barcode that the note gives to several names %s', async ([, articles, eans]) => {
  // The piece repeats the barcode by default. It has to be cleared there too, or underItsBarcode
  // would put it back on the line.
  const read = (descricao: string, ean: string, trib = ean) => ({
    ...line([descricao, '', ean]),
    quantidade: 1,
    tributavel: { unidade: 'UN', quantidade: 1, ean: trib },
  });
  const matched = await matchIn(articles, read('Camisa P', '1'), read('Camisa M', '1'), read('Meia', '2'));
  expect(matched.map(({ ean, eanRepetido }) => ean || eanRepetido)).toEqual(eans);
});

// Sharing is judged by the boxes' own barcodes, 16 and 112, before the can's replaces them. Judged
// afterwards, two names under 789 would lose it.
test('boxes of the same cans keep the barcode of the can', async () => {
  const box = (descricao: string, ean: string, quantidade: number) => ({
    ...line([descricao, '', ean]),
    quantidade: 1,
    tributavel: { unidade: 'UN', quantidade, ean: '789' },
  });
  const matched = await matchIn([ours], box('Cola CX6', '16', 6), box('Cola CX12', '112', 12));
  expect(matched.map(({ ean }) => ean)).toEqual(['789', '789']);
});

// Size 36 lies beyond the first 200 products. If it were missed, size 35 would look like the only
// namesake and be linked.
test('a namesake far down the list of a large shop keeps a line from the first one', async () => {
  const others = Array.from({ length: 250 }, (_, place): Article => [`Sandália Verão ${place}`, '']);
  const [matched] = await matchIn([sandal(35), ...others, sandal(36)], line(sandal(37)));
  expect(matched).toMatchObject({ produtoExistente: null });
});

test('a supplier’s code is known far down the list of a large shop, which is read once for all lines', async () => {
  const others = Array.from({ length: 250 }, (_, place): Article => [`Vela ${place}`, `V${place}`]);
  const lines = [line(['Feijão Preto', '1001']), line(['Vela Grande', 'v240']), line(['Pilha', 'P'])];
  const matched = await matchIn([...others, ours], ...lines);
  expect(matched.map(({ produtoExistente }) => produtoExistente?.nome)).toEqual(['Feijão', 'Vela 240', undefined]);
  // The first 1 is the opening page; 1 and 2 are the single full read that the three lines share.
  expect(pagesOfAll).toEqual([1, 1, 2]);

  // A line without a code has nothing to look up in the whole list, so the opening page is the
  // only one read.
  await matchIn([...others, ours], line(['Pilha', '']));
  expect(pagesOfAll).toEqual([1]);
});

/** The pages read of the whole list, by the latest matching. */
let pagesOfAll: number[] = [];

function line([descricao, codigo, ean = '']: Article): Partial<ItemNotaLido> {
  return { descricao, codigo, ean };
}

function matchIn(articles: Article[], ...items: Partial<ItemNotaLido>[]) {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const products = articles.map((article) => {
    const [nome, codigo, codigo_barras] = article;
    return { id: idOf(article), nome, codigo, codigo_barras };
  });
  pagesOfAll = [];
  apiClient.defaults.adapter = async (config) => {
    const { search, page } = config.params;
    // A search by name isn't counted, only reads without a search text.
    if (!search) pagesOfAll.push(page);
    // The comparison heeds case, unlike the matching. Small shops don't notice, since their
    // opening page holds all products and no search is sent.
    const found = products.filter(({ nome }) => nome.includes(search));
    // The total goes beyond the page, which is how matchNotaItems learns that the shop has more
    // than these 200.
    const data = { data: found.slice((page - 1) * 200, page * 200), total: found.length };
    return { data, status: 200, statusText: '', headers: {}, config };
  };
  return matchNotaItems(items as ItemNotaLido[]);
}
