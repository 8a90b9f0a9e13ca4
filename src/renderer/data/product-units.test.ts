import { expect, test } from 'vitest';
import { formatWeight, isWeighedProduct, type ProductUnit, productUnitCode, unitLabel } from './product-units.ts';

test.each<[string, ProductUnit, boolean, string, string]>([
  ['the unit code decides first', { unidade_medida_codigo: 'cx', tipo_venda: 'peso' }, false, 'cx', 'cx'],
  ['grams are weighed and sold as kg', { unidade_medida_codigo: 'g' }, true, 'g', 'kg'],
  ['then the kind of unit', { unidade_medida_tipo: 'peso', unidade: 'kg' }, true, 'kg', 'kg'],
  ['then the kind of sale', { tipoVenda: 'peso' }, true, 'kg', 'kg'],
  ['a plain product', {}, false, 'un', 'un'],
])('%s', (_rule, product, weighed, code, label) => {
  expect([isWeighedProduct(product), productUnitCode(product), unitLabel(2, product)]).toEqual([weighed, code, label]);
});

test.each([
  [0.0125, 'kg', '12,5 g'],
  [0.5, 'kg', '500 g'],
  [2, 'kg', '2 kg'],
  [1234.5678, 'kg', '1.234,568 kg'],
  [1.5, 'g', '1.500 g'],
])('%s kg of a product in %s reads %s', (kilograms, unidade, text) => {
  expect(formatWeight(kilograms, { unidade })).toBe(text);
});
