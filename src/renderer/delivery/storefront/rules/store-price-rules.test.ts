import { expect, test } from 'vitest';
import type { StorefrontOptionGroup, StorefrontProduct } from '../api/public-store-record.ts';
import { optionsExtraCentavos, optionsKey, priceWithPromotion, startingPriceCentavos } from './store-price-rules.ts';

const product = (changes: Partial<StorefrontProduct>) =>
  ({ preco_centavos: 1999, promocao: true, grupos_componentes: [], ...changes }) as StorefrontProduct;
const noon = new Date('2026-12-26T12:00:00-03:00');

test.each<[string, Partial<StorefrontProduct>, number]>([
  ['the promotional price before the percentage', { preco_promocional: 9.9, desconto_percentual: 50 }, 990],
  ['the percentage where there is no such price', { preco_promocional: 0, desconto_percentual: 15 }, 1699],
  ['a promotion without either', {}, 1999],
  ['a price that is out of promotion', { preco_promocional: 9.9, promocao: false }, 1999],
  ['an end this very moment', { preco_promocional: 9.9, promocao_data_fim: noon.toISOString() }, 990],
  ['an end a second ago', { preco_promocional: 9.9, promocao_data_fim: '2026-12-26T11:59:59-03:00' }, 1999],
])('a product costs %s', (_what, changes, preco) => {
  expect(priceWithPromotion(product(changes), noon).preco).toBe(preco);
});

test.each(['2026-12-26', '2026-12-26T00:00:00.000Z'])(
  'a promotion of one day, %s, is that whole day in São Paulo',
  (day) => {
    const oneDay = product({ preco_promocional: 9.9, promocao_data_inicio: day, promocao_data_fim: day });
    const runs = ['2026-12-25T23:59:00', '2026-12-26T00:00:00', '2026-12-26T23:59:00', '2026-12-27T00:00:00'].map(
      (time) => priceWithPromotion(oneDay, new Date(`${time}-03:00`)).emPromocao,
    );
    expect(runs).toEqual([false, true, true, false]);
  },
);

const group = (changes: Partial<StorefrontOptionGroup>, ...prices: number[]) =>
  ({
    obrigatorio: true,
    minimo_escolhas: 1,
    componentes: prices.map((preco_adicional_centavos) => ({ preco_adicional_centavos })),
    ...changes,
  }) as StorefrontOptionGroup;

test.each([
  [
    'the cheapest allowed choice',
    [group({ minimo_escolhas: 2 }, 500, 300, 0), group({ obrigatorio: false }, 200)],
    300,
  ],
  [
    'the cheapest option where nothing has to be paid for',
    [group({}, 0), group({ obrigatorio: false }, 400, 200)],
    200,
  ],
  ['the mean of an averaging group', [group({ tipo_calculo: 'media', minimo_escolhas: 2 }, 301, 400, 900)], 351],
  [
    'the cheapest of a group that counts the dearest',
    [group({ tipo_calculo: 'maior', minimo_escolhas: 2 }, 500, 300)],
    300,
  ],
  ['nothing without paid options', [group({}, 0)], undefined],
])('a product without a price of its own starts at %s', (_what, grupos_componentes, price) => {
  expect(startingPriceCentavos(product({ preco_centavos: 0, grupos_componentes }))).toBe(price);
  expect(startingPriceCentavos(product({ grupos_componentes }))).toBeUndefined();
});

test('each group reckons its options in its own way', () => {
  const chosen = [
    ...[300, 401].map((preco_adicional_centavos) => ({ grupo_produto_id: 'a', preco_adicional_centavos })),
    { grupo_produto_id: 'b', preco_adicional_centavos: 50 },
  ];
  const extra = (tipo_calculo: StorefrontOptionGroup['tipo_calculo']) =>
    optionsExtraCentavos(chosen, [{ id: 'a', tipo_calculo }]);
  expect([extra('soma'), extra('media'), extra('maior'), optionsExtraCentavos(chosen)]).toEqual([701, 351, 401, 751]);
});

test('the order of choosing makes no other line', () => {
  const [one, other] = [9, 10].map((id) => ({ grupo_produto_id: 'a', componente_id: String(id) }));
  if (one && other) expect(optionsKey([one, other])).toBe(optionsKey([other, one]));
});
