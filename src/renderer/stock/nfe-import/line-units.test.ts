import { expect, test } from 'vitest';
import type { Produto } from '../../products/produto-record.ts';
import { arrivalOf } from './line-units.ts';
import type { ItemNotaEntrada } from './nota-entrada-record.ts';

const known = (custo: number) => ({
  produtoExistente: { unidade_medida_codigo: 'un', custo, preco: custo * 1.5 } as Produto,
});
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

test.for<[string, ItemNotaEntrada, [quantity: number, cost: number, isUnsure: boolean]]>([
  ['boxes, with their pieces', two('CX', 'un', [24, 'UND']), [24, 4, false]],
  ['boxes, with their pieces, of a new product', two('CX12', null, [24, 'PÇ']), [24, 4, false]],
  ['boxes of what is sold by weight', two('CX', 'kg', [40, 'KG']), [40, 2.4, false]],
  ['boxes of what the shop sells by the box', two('Cx.', 'cx', [24, 'UN']), [2, 48, false]],
  ['pieces, taxed by weight', two('UN', 'un', [3, 'KG']), [2, 48, false]],
  ['boxes, taxed by weight', two('CX', 'un', [3, 'KG']), [2, 48, true]],
  ['boxes that the note calls pieces too', two('FD', 'un', [2, 'UN']), [2, 48, true]],
  ['boxes without another unit', two('CX', null), [2, 48, true]],
  ['boxes, as the user counted them', two('CX', 'un', [24, 'UN'], { porEmbalagem: 6 }), [12, 8, false]],
  [
    'boxes, counted before they turned out to be what the shop sells',
    two('CX', 'cx', undefined, { porEmbalagem: 6 }),
    [2, 48, false],
  ],
  [
    'boxes, with their pieces, for a centavo',
    two('CX', 'un', [24, 'UN'], { ...known(5), valorUnitario: 0.01 }),
    [24, 0, false],
  ],
  ['boxes, with their pieces, of a known cost', two('CX', 'un', [24, 'UN'], known(5)), [24, 4, false]],
  ['boxes, with their pieces, where a box is the known piece', two('CX', 'un', [24, 'UN'], known(45)), [2, 48, false]],
  ['boxes that cost far more than is known', two('CX', 'un', undefined, known(5)), [2, 48, true]],
  ['kilos of what is sold by the piece', two('KG', 'un'), [2, 48, true]],
  ['kilos of a new product', two('KG', null), [2, 48, false]],
  ['packets', two('PCT', 'un'), [2, 48, false]],
])('%s', ([, line, [quantidade, custo, isUnsure]]) => {
  expect(arrivalOf(line)).toMatchObject({ quantidade, custo: expect.closeTo(custo), isUnsure });
});
