import { expect, test } from 'vitest';
import type { StorefrontCombo, StorefrontProduct } from '../api/public-store-record.ts';
import type { SelectedOption } from '../rules/store-price-rules.ts';
import { comboLine, productLine, withLine, withQuantityChanged } from './bag-lines.ts';
import type { DeliveryBagLine } from './storefront-state.ts';

const pizza = { id: '1', nome: 'Pizza', preco_centavos: 4800, grupos_componentes: [] as unknown } as StorefrontProduct;
const combo: StorefrontCombo = {
  id: '1',
  nome: 'Pizza e suco',
  descricao: null,
  url_imagem: null,
  preco_centavos: 5500,
  tipo: 'combo',
};
const option = (componente_id: string) =>
  ({ grupo_produto_id: 'g', componente_id, preco_adicional_centavos: 300 }) as SelectedOption;
const quantities = (lines: readonly DeliveryBagLine[]) => lines.map(({ quantidade }) => quantidade);

test('the same product with the same options is one line, whose price stays', () => {
  const dearer = { ...pizza, preco_centavos: 9900 };
  const bag = [
    productLine(pizza, 1, '', [option('a'), option('b')]),
    productLine(dearer, 2, '', [option('b'), option('a')]),
  ].reduce(withLine, [] as readonly DeliveryBagLine[]);
  expect(bag).toMatchObject([{ quantidade: 3, preco_unitario_centavos: 5400 }]);
});

test('another note, other options or a combo of the same id make a line of their own', () => {
  const lines = [
    productLine(pizza),
    productLine(pizza, 1, 'sem cebola'),
    productLine(pizza, 1, '', [option('a')]),
    comboLine(combo, 1, ''),
    comboLine(combo, 2, ''),
  ];
  expect(quantities(lines.reduce(withLine, [] as readonly DeliveryBagLine[]))).toEqual([1, 1, 1, 3]);
});

test('a line goes with its last unit, and a line that is gone changes nothing', () => {
  const bag = [productLine(pizza, 1), comboLine(combo, 2, '')];
  expect(quantities(withQuantityChanged(bag, 0, -1))).toEqual([2]);
  expect(quantities(withQuantityChanged(bag, 5, 1))).toEqual([1, 2]);
});
