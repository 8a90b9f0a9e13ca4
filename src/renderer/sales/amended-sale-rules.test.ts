import { expect, test } from 'vitest';
import { amendedSale } from './amended-sale-rules.ts';

test.each([
  ['exchanged at full price', [2790], 2790, 0, 0, 1590, { difference: -1200, desconto_geral_centavos: 0 }],
  ['exchanged after a discount', [2790], 1000, 1790, 0, 729, { difference: -271, desconto_geral_centavos: 0 }],
  [
    'cancelled in a discounted sale',
    [2790, 849],
    2639,
    1000,
    0,
    0,
    { difference: -2023, desconto_geral_centavos: 233 },
  ],
  ['given away and cancelled', [500, 500], 0, 1000, 0, 0, { difference: 0, desconto_geral_centavos: 500 }],
  ['with a service fee', [10400], 11440, 0, 10, 3400, { difference: -7700, feeChange: -700 }],
])('a line %s', (_, lines, total_centavos, desconto_geral_centavos, taxa_servico_percentual, added, expected) => {
  const sale = { total_centavos, desconto_geral_centavos, taxa_servico_percentual };
  const changed = { ...sale, lines: lines.map((centavos, place) => ({ id: `${place}`, centavos })) };
  expect(amendedSale(changed, new Set(['0']), added)).toMatchObject(expected);
});

test('a line that came in an exchange leaves at what was charged for it, and the discount stays with the others', () => {
  const sale = { total_centavos: 28_000, desconto_geral_centavos: 4000, taxa_servico_percentual: 0 };
  const lines = [
    { id: 'pastilha', centavos: 14_000, trocado: true },
    { id: 'revisão', centavos: 18_000 },
  ];
  expect(amendedSale({ ...sale, lines }, new Set(['pastilha']), 14_000)).toMatchObject({
    difference: 0,
    desconto_geral_centavos: 4000,
  });
});
