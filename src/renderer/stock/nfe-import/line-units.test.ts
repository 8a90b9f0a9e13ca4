/*
 * Checks how arrivalOf converts a note's line into the unit that the shop keeps, and when it
 * leaves a doubt for the user. The cases start from two units at R$ 48 and vary the unit, the
 * taxable quantity, the known prices and the user's own count. A last test covers the unit given
 * to new products.
 */
import { expect, test } from 'vitest';
import type { Produto } from '../../products/produto-record.ts';
import { arrivalOf } from './line-units.ts';
import type { ItemNotaEntrada } from './nota-entrada-record.ts';

/**
 * With the default cost of 0, the selling price stands in as the known cost.
 */
const priced = (prices: Partial<Produto>) => ({
  produtoExistente: { unidade_medida_codigo: 'un', custo: 0, ...prices } as Produto,
});
/**
 * The price lies above the cost, so knownCost takes the cost and not the price.
 */
const known = (custo: number) => priced({ custo, preco: custo * 1.5 });
/** Two of the note's units at R$ 48. */
const two = (unidade: string, unit: string | null, tributavel?: [number, string], fields?: Partial<ItemNotaEntrada>) =>
  ({
    quantidade: 2,
    unidade,
    valorUnitario: 48,
    tributavel: tributavel && { quantidade: tributavel[0], unidade: tributavel[1], ean: '' },
    produtoExistente: unit ? ({ unidade_medida_codigo: unit } as Produto) : null,
    ...fields,
  }) as ItemNotaEntrada;

// For 2 boxes with 24 pieces, a box holds 24 / 2 = 12 and a piece costs 48 / 12 = 4. The user's
// count of 6 goes before that: 12 pieces at 8. Against a known cost of 45, 48 is much nearer than
// 4, so the box itself is the piece and nothing is multiplied. Any count that is told, even 1,
// ends the doubt; otherwise an odd unit is reported before a high cost.
test.for<[string, ItemNotaEntrada, [quantity: number, cost: number, doubt: 'unidade' | 'custo' | null]]>([
  ['boxes, with their pieces', two('CX', 'un', [24, 'UND']), [24, 4, null]],
  ['boxes, with their pieces, of a new product', two('CX12', null, [24, 'PÇ']), [24, 4, null]],
  ['boxes of what is sold by weight', two('CX', 'kg', [40, 'KG']), [40, 2.4, null]],
  ['boxes of what the shop sells by the box', two('Cx.', 'cx', [24, 'UN']), [2, 48, null]],
  ['pieces, taxed by weight', two('UN', 'un', [3, 'KG']), [2, 48, null]],
  ['boxes, taxed by weight', two('CX', 'un', [3, 'KG']), [2, 48, 'unidade']],
  ['boxes that the note calls pieces too', two('FD', 'un', [2, 'UN']), [2, 48, 'unidade']],
  ['boxes without another unit', two('CX', null), [2, 48, 'unidade']],
  ['boxes, as the user counted them', two('CX', 'un', [24, 'UN'], { porEmbalagem: 6 }), [12, 8, null]],
  [
    'boxes, counted before they turned out to be what the shop sells',
    two('CX', 'cx', undefined, { porEmbalagem: 6 }),
    [2, 48, null],
  ],
  [
    'boxes, with their pieces, for a centavo',
    two('CX', 'un', [24, 'UN'], { ...known(5), valorUnitario: 0.01 }),
    [24, 0, null],
  ],
  ['boxes, with their pieces, of a known cost', two('CX', 'un', [24, 'UN'], known(5)), [24, 4, null]],
  ['boxes, with their pieces, where a box is the known piece', two('CX', 'un', [24, 'UN'], known(45)), [2, 48, null]],
  ['boxes that cost far more than is known', two('CX', 'un', undefined, known(5)), [2, 48, 'unidade']],
  ['kilos of what is sold by the piece', two('KG', 'un'), [2, 48, 'unidade']],
  ['kilos of a new product', two('KG', null), [2, 48, null]],
  ['packets', two('PCT', 'un'), [2, 48, null]],
  ['packets that cost far more than is known', two('PCT', 'un', undefined, known(24)), [2, 48, 'custo']],
  ['pieces that cost far more than is known', two('UN', 'un', undefined, known(24)), [2, 48, 'custo']],
  ['pieces that cost more than is known', two('UN', 'un', undefined, priced({ custo: 25, preco: 60 })), [2, 48, null]],
  ['pieces, confirmed', two('UN', 'un', undefined, { ...known(4), porEmbalagem: 1 }), [2, 48, null]],
  [
    'packages called pieces, as the user counted them',
    two('UN', 'un', undefined, { ...known(4), porEmbalagem: 12 }),
    [24, 4, null],
  ],
  [
    'packages called pieces, of a refused product',
    two('UN', null, undefined, { porEmbalagem: 12, recusados: [known(4).produtoExistente] }),
    [24, 4, null],
  ],
  ['packages called pieces, with their pieces', two('UN', 'un', [24, 'UN'], known(4)), [24, 4, null]],
  ['pieces above their selling price', two('UN', 'un', undefined, priced({ preco: 47 })), [2, 48, 'custo']],
  ['pieces of a hidden cost', two('UN', 'un', undefined, priced({ preco: 49, custo_oculto: true })), [2, 48, null]],
  [
    'an ingredient without a selling price',
    two('UN', 'un', undefined, priced({ custo: 40, preco: 0.01 })),
    [2, 48, null],
  ],
])('%s', ([, line, [quantidade, custo, doubt]]) => {
  // closeTo allows a difference below 0.005, so a centavo spread over 12 pieces, about 0.0008,
  // passes for 0.
  expect(arrivalOf(line)).toMatchObject({ quantidade, custo: expect.closeTo(custo), doubt });
});

// The letters of M2 alone would read as metres; its digit makes it a piece. A unit that is neither
// weight nor length, such as RL, falls back to the piece too.
test.for([
  ['MT', 'm'],
  ['M2', 'un'],
  ['KG', 'kg'],
  ['RL', 'un'],
] as const)('a new product that comes by %s is kept by %s', ([bought, kept]) => {
  expect(arrivalOf(two(bought, null)).unidade).toBe(kept);
});
