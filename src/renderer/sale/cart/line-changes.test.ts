import { expect, test } from 'vitest';
import type { Article, CartItem } from './cart-item-record.ts';
import {
  isOffTablePrice,
  shownUnitCentavos,
  tablePriceCentavos,
  withDiscount,
  withQuantity,
  withUnitPrice,
} from './line-changes.ts';

function line(product: Partial<Article>, quantity: number, unitPrice: number, total: number, discount = 0): CartItem {
  return { productId: '1', product: { id: '1', nome: 'Artigo', ...product }, quantity, unitPrice, discount, total };
}

const weighed = (peso_kg_final: number, preco_final: number) => ({
  unidade_medida_codigo: 'kg',
  peso_kg_final,
  preco_final,
});

const soap = line({ preco: 12, preco_final: 10 }, 3, 10, 30);
const cheapSoap = { ...soap, discount: 25, total: 5 };
// The label says 5,00, a centavo more than its weight comes to.
const bread = line(weighed(0.264, 5), 0.264, 18.9, 4.5, 0.5);
const toastie = { ...line({ preco_final: 12 }, 2, 13.5, 27), extraCentavos: 150 };
const acai = { ...line(weighed(0.35, 17.47), 0.35, 49.9, 19.47), extraCentavos: 200 };

test.each([
  ['more units keep the discount', withQuantity(cheapSoap, 4), 25, 15],
  ['fewer units never cost less than nothing', withQuantity(cheapSoap, 2), 20, 0],
  ['a total is whole centavos', withQuantity(line({}, 1, 1.1, 1.1), 3), 0, 3.3],
  ['a discount replaces the one before', withDiscount(cheapSoap, 300), 3, 27],
  ['a discount ends at the price', withDiscount(soap, 9900), 30, 0],
  ['a weighed line is discounted from what the scale said', withDiscount(bread, 100), 1, 4],
  ['a new price drops the discount', withUnitPrice(cheapSoap, 950), 0, 28.5],
  ['a new price per kilogram', withUnitPrice(bread, 1599), 0, 4.22],
  ['a new price per kilogram keeps the options', withUnitPrice(acai, 4000), 0, 16],
  ['a restored price keeps the options', withUnitPrice(acai, tablePriceCentavos(acai)), 0, 19.47],
])('%s', (_, changed, discount, total) => {
  expect(changed).toMatchObject({ discount, total });
});

test.each([
  ['on promotion', soap, 1000, false],
  ['repriced', withUnitPrice(soap, 900), 1000, true],
  ['weighed', bread, 1894, false],
  ['weighed and repriced', withUnitPrice(bread, 1599), 1894, true],
  [
    'counted on a label',
    line({ preco: 3, preco_final: 10, quantidade_final: 4, preco_unitario_final: 2.5 }, 4, 2.5, 10),
    250,
    false,
  ],
  ['sold with options', toastie, 1350, false],
  ['sold with options and repriced', withUnitPrice(toastie, 1200), 1350, true],
  ['weighed with options', acai, 4991, false],
  ['without a price of its own', line({ preco: 0, preco_final: 0 }, 1, 45, 45), 4500, false],
])('the table price of a line that is %s', (_, item, centavos, isOff) => {
  expect([tablePriceCentavos(item), isOffTablePrice(item)]).toEqual([centavos, isOff]);
});

test.each([
  ['as weighed', line(weighed(0.5, 3), 0.5, 5.99, 3), 599],
  ['as on its label', withDiscount(bread, 0), 1890],
  ['after a discount', bread, 1705],
])('a kilogram is shown %s', (_, item, centavos) => {
  expect(shownUnitCentavos(item)).toBe(centavos);
});
