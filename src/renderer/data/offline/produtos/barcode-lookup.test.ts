/*
 * Checks which product a scanned code names and what it then costs, by calling
 * lookupBarcodeOffline directly on small product arrays. One table varies the product against a
 * barcode, an own code and a scale label. The tests after it cover own codes that several products
 * share, the precedence of barcodes, and codes that must yield null.
 */
import { expect, test } from 'vitest';
import { lookupBarcodeOffline } from './barcode-lookup.ts';

const soda = { id: 'soda', codigo: 'Pão-1', codigo_barras: '7891000100103', preco: 12.9, preco_final: '10.90' };
const ham = { id: 'ham', codigo: '2000123', codigo_barras: '2000123', preco: 30, preco_final: 24.68 };
const kilo = { unidade_medida_codigo: 'kg' };
/**
 * Read as 2000123, 01234 and 5: the product code, 12.34 reais and the last digit. At 24.68 per
 * kilo that makes 0.5 kg, and at 6.17 apiece it makes 2 pieces.
 */
const label = '2000123012345';

test.each([
  ['a barcode costs what is charged', soda, ' 7891000100103 ', { preco_final: 10.9, preco_unitario: 12.9 }],
  ["the shop's own code", { ...soda, preco_final: 0 }, 'pao-1', { preco_final: 12.9, preco_unitario_final: 0 }],
  ['a weighed amount', { ...ham, ...kilo }, label, { preco_final: 12.34, peso_kg_final: 0.5 }],
  ['the label of something sold by the unit', ham, label, { preco_final: 24.68, peso_kg_final: null }],
  ['a counted amount', { ...ham, preco_final: 6.17 }, label, { preco_final: 12.34, quantidade_final: 2 }],
  [
    'one from before a promotion',
    { ...ham, preco: 6.17, preco_final: 5 },
    label,
    { preco_final: 10, quantidade_final: 2 },
  ],
  ['a whole barcode that looks like one', { codigo_barras: label, preco: 6.17 }, label, { quantidade_final: null }],
  [
    'a weighed product without a price',
    { ...kilo, codigo_barras: 2000123 },
    label,
    { preco_final: 12.34, peso_kg_final: null },
  ],
  [
    'a label without an amount',
    { ...ham, tipo_venda: 'peso' },
    '2000123000000',
    { preco_final: 0, peso_kg_final: null },
  ],
])('%s', (_what, product, code, found) => {
  expect(lookupBarcodeOffline([{ codigo_barras: null }, product], code)).toMatchObject({ ...product, ...found });
});

test("a code of the shop's own names no product where several have it, and a barcode goes before it", () => {
  const sizes = [
    { id: '38', codigo: '4410' },
    { id: '39', codigo: '4410' },
  ];
  expect(lookupBarcodeOffline(sizes, '4410')).toBeNull();
  expect(lookupBarcodeOffline([...sizes, { id: 'meia', codigo_barras: '4410' }], '4410')).toMatchObject({ id: 'meia' });
});

// An empty key yields null even though one product has an empty barcode. The other codes have 12
// digits, 14 digits or a leading 7, so none is read as a label.
test.each(['', ' ', '200012301234', '20001230123456', '7000123012345'])('nothing is found for "%s"', (code) => {
  expect(lookupBarcodeOffline([{ codigo_barras: '' }, { codigo: '2000123' }, ham], code)).toBeNull();
});
