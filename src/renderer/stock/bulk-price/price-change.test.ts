import { expect, test } from 'vitest';
import { normalizeProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import type { Produto } from '../../products/produto-record.ts';
import {
  type ChangeMode,
  changeForAll,
  isPricedByOptions,
  overtakenProducts,
  overtakenText,
  percentChangeText,
  priceRow,
} from './price-change.ts';

const rowWith = (text: string, preco = 10) => priceRow({ id: 'a', preco }, new Map([['a', text]]));

test.each([
  ['12,90', 1290, '+29%'],
  ['12.90', 1290, '+29%'],
  ['R$ 9,75', 975, '-2,5%'],
  ['1.234,56', 123_456, '+12.245,6%'],
  ['1.500', 150_000, '+14.900%'],
])('%s in the place of R$ 10,00 is a new price', (text, newCentavos, percent) => {
  expect(rowWith(text)).toMatchObject({ newCentavos, isChanged: true });
  expect(percentChangeText(rowWith(text))).toBe(percent);
});

test.each(['', '0', '0,001', '1,2,3', '1.2.3', ','])('"%s" is no price', (text) => {
  expect(rowWith(text)).toMatchObject({ isValid: false, isChanged: false });
});

test('a price that was 0 may stay, rises by no percentage, and can be typed', () => {
  expect(priceRow({ id: 'a', preco: 0 }, new Map())).toMatchObject({ isValid: true, isChanged: false });
  expect(changeForAll('percentual', '10')?.(0)).toBe(0);
  expect(rowWith('5', 0)).toMatchObject({ newCentavos: 500, isChanged: true });
  expect(percentChangeText(rowWith('5', 0))).toBe('');
});

test.each<[ChangeMode, string, number, number | undefined]>([
  ['percentual', '10', 999, 1099],
  ['percentual', '15', 1010, 1162],
  ['percentual', '-10', 1000, 900],
  ['percentual', '-99,99', 100, 1],
  ['percentual', '-100', 100, undefined],
  ['percentual', '0', 100, undefined],
  ['percentual', '-', 100, undefined],
  ['valor', '5,00', 999, 500],
  ['valor', '0', 999, undefined],
])('%s %s turns %i centavos into %s', (mode, entry, before, after) => {
  expect(changeForAll(mode, entry)?.(before)).toBe(after);
});

test.each([
  ['a product whose sizes have prices', { preco: 0, tem_componentes: true, grupos_componentes: [sizes(1500)] }, true],
  [
    'one with a price beside its options',
    { preco: 10, tem_componentes: true, grupos_componentes: [sizes(500)] },
    false,
  ],
  ['one whose options are free', { preco: 0, tem_componentes: true, grupos_componentes: [sizes(0)] }, false],
  ['one that was never priced', { preco: 0, tem_componentes: false }, false],
])('%s keeps 0 when all get one price: %s', (_name, product, isKept) => {
  expect(isPricedByOptions(product)).toBe(isKept);
});

test.each([
  ['the shown price', [10], ''],
  ['the new price, of a try without an answer', [9.36], ''],
  ['no product any more', [], ''],
  ['another price', [10.9], 'Feijão custa agora R$ 10,90.'],
  ['other prices', [10.9, 11, 12, 13], '4 produtos têm agora outro preço.'],
])('a shop that has %s stored by now', (_name, prices, told) => {
  const ids = ['a', 'b', 'c', 'd'];
  const rows = ids.map((id) => priceRow({ id, preco: 10 }, new Map([[id, '9,36']])));
  const stored = prices.map((preco, at) => ({ id: ids[at], nome: 'Feijão', preco }) as Produto);
  expect(overtakenText(overtakenProducts(rows, stored)).replace('\u00a0', ' ')).toBe(told);
});

function sizes(preco_adicional_centavos: number) {
  const group = { vinculo_id: 'v', grupo_id: 'g', grupo_nome: 'Tamanho', obrigatorio: true };
  return normalizeProdutoGrupoComponentes({
    ...group,
    componentes: [{ id: 'm', nome: 'M', preco_adicional_centavos }],
  });
}
