/*
 * Checks what previewLines makes of a note's lines in order, and which fields productChanges then
 * sends for a known product. The helpers build a line of 3 pieces at R$ 10, link it to the same
 * rice, and run lines with the default options plus overrides. The expected figures show those
 * defaults: the cost follows the note, the price stays and the stock is added.
 */
import { expect, test } from 'vitest';
import type { Produto } from '../../products/produto-record.ts';
import { productChanges } from './line-bodies.ts';
import { previewLines } from './line-outcome.ts';
import { DEFAULT_IMPORT_OPTIONS, type ItemNotaEntrada, type OpcoesImportacaoXml } from './nota-entrada-record.ts';

/**
 * Its cost of 8 differs from the line's 10, so a result tells which of them was used; 8 plus 50%
 * is its price of 12.
 */
const rice = {
  id: 'arroz',
  codigo: '1',
  codigo_barras: '',
  custo: 8,
  preco: 12,
  margem: 50,
  estoque: 4.6,
  ncm: null,
} as Produto;
const line = (fields: Partial<ItemNotaEntrada> = {}): ItemNotaEntrada => ({
  id: 'linha',
  codigo: 'A',
  descricao: 'Arroz',
  quantidade: 3,
  unidade: 'UN',
  valorUnitario: 10,
  ncm: '',
  ean: '',
  selecionado: true,
  produtoExistente: null,
  categoria_id: '',
  fornecedor_id: '',
  ...fields,
});
const known = (product: Partial<Produto> = {}, fields: Partial<ItemNotaEntrada> = {}) =>
  line({ produtoExistente: { ...rice, ...product }, ...fields });
/**
 * The empty list means that no line of the note is saved yet.
 */
const outcomes = (lines: ItemNotaEntrada[], options: Partial<OpcoesImportacaoXml> = {}) =>
  previewLines(lines, { ...DEFAULT_IMPORT_OPTIONS, ...options }, []).map(({ outcome }) => outcome);
const reprice = { atualizarPreco: true };
const keepCost = { ...reprice, atualizarCusto: false };

// The figures are cost, price, margin and stock. By margin, 4.1666 × 1.35 = 5.62491 becomes 5.62;
// repricing gives 10 × 1.5 = 15, or 8 × 1.5 = 12 from the old cost. A null price means that
// neither a price nor a usable margin was there, as with a hidden margin.
test.each([
  ['new, by margin', line({ valorUnitario: 4.1666, margemPersonalizada: 35 }), {}, [4.1666, 5.62, 35, 3]],
  ['new, by price', line({ valorUnitario: 12, precoPersonalizado: 18 }), {}, [12, 18, 50, 3]],
  ['new, a gift', line({ valorUnitario: 0, precoPersonalizado: 18 }), {}, [0, 18, null, 3]],
  ['new, a gift by margin', line({ valorUnitario: 0, margemPersonalizada: 18 }), {}, [0, null, 18, 3]],
  ['known, a gift', known({}, { valorUnitario: 0 }), reprice, [8, 12, 50, 7.6]],
  ['known, a gift for a centavo', known({}, { valorUnitario: 0.01 }), reprice, [8, 12, 50, 7.6]],
  ['known', known(), {}, [10, 12, 50, 7.6]],
  ['stock replaced', known(), { ajustarEstoque: false }, [10, 12, 50, 3]],
  ['repriced', known(), reprice, [10, 15, 50, 7.6]],
  ['repriced from the old cost', known(), keepCost, [8, 12, 50, 7.6]],
  ['repriced without a margin', known({ margem: 0 }), reprice, [10, null, 0, 7.6]],
  ['margin typed before linking', known({}, { margemPersonalizada: 20 }), reprice, [10, 12, 20, 7.6]],
  ['hidden cost, a gift', known({ custo_oculto: true }, { valorUnitario: 0.01 }), {}, [null, 12, null, 7.6]],
  ['hidden margin', known({ custo_oculto: true }), reprice, [10, null, null, 7.6]],
  [
    'hidden cost, typed price',
    known({ custo_oculto: true }, { precoPersonalizadoExistente: 13 }),
    keepCost,
    [null, 13, null, 7.6],
  ],
])('%s', (_, item, options, [custo, preco, margem, estoque]) => {
  expect(outcomes([item], options)).toMatchObject([{ custo, preco, margem, estoque }]);
});

// The unselected line leaves no trace, so the second starts from zero and gives 3. The third adds
// to it, 3 + 3 = 6, although the option replaces stock, and takes over its price of 14.
test('later lines of a product build on its earlier selected ones', () => {
  const lines = [known({}, { selecionado: false }), known({}, { precoPersonalizadoExistente: 14 }), known()];
  expect(outcomes(lines, { ajustarEstoque: false })).toMatchObject([
    { estoque: 3 },
    { estoque: 3 },
    { estoque: 6, preco: 14 },
  ]);
});

test('a new product comes once, but another barcode under the same code and name is another product', () => {
  const lines = [{ ean: '1' }, { ean: '2' }, { ean: '1', descricao: 'Brinde' }, { codigo: 'B' }, { codigo: 'b' }];
  // The margin gives each line a price; previewLines doesn't note a line without one, and no later
  // line could then build on it.
  const stocks = outcomes(lines.map((fields) => line({ ...fields, margemPersonalizada: 10 }))).map(
    ({ estoque }) => estoque,
  );
  // The third line joins the first by barcode despite its other name, and the fifth joins the
  // fourth because the case of a code doesn't count.
  expect(stocks).toEqual([3, 3, 6, 3, 6]);
});

test('a gift leaves the cost and price that an earlier line gave a new product', () => {
  const gift = line({ valorUnitario: 0.01 });
  expect(outcomes([line({ margemPersonalizada: 50 }), gift, { ...gift, margemPersonalizada: 20 }])).toMatchObject([
    { custo: 10, preco: 15 },
    { custo: 10, preco: 15, margem: 50, estoque: 6 },
    { custo: 10, preco: 12 },
  ]);
});

// The last argument is the product as it stands now: already at 13 and moved to another category,
// while the line and its linked copy still hold the old one.
test('an update leaves alone what others changed during the review', () => {
  const item = known({ categoria_id: 'antiga' }, { categoria_id: 'antiga', ean: '789' });
  const changes = productChanges(
    item,
    { custo: 10, preco: 13, margem: 50, estoque: 5 },
    { ...rice, categoria_id: 'nova', preco: 13 },
  );
  expect(changes).toEqual({ custo: 10, margem: 50, estoque: 5, codigo_barras: '789' });
});

// Here the line's code is the rice's own "1"; in the test above it is "A", and the empty barcode
// does get filled.
test("a size that came without its shirt's barcode doesn't get it from a later note", () => {
  const figures = { custo: 10, preco: 13, margem: 50, estoque: 5 };
  expect(productChanges(known({}, { ean: '789', codigo: '1' }), figures, rice).codigo_barras).toBeUndefined();
});
