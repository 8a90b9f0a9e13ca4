import { expect, test } from 'vitest';
import type { LastOrder } from '../api/delivery-customer-record.ts';
import type { StorefrontOptionGroup, StorefrontProduct } from '../api/public-store-record.ts';
import { mapLastOrderToBag } from './last-order.ts';

const sizes = {
  id: 'vinculo-novo',
  grupo_id: 'tamanho',
  nome: 'Tamanho',
  obrigatorio: true,
  minimo_escolhas: 1,
  maximo_escolhas: 1,
  componentes: [{ id: 'grande', nome: 'Grande', ordem: 1, preco_adicional_centavos: 500 }],
} as StorefrontOptionGroup;
const product = (id: string, changes: Partial<StorefrontProduct> = {}) =>
  ({
    id,
    nome: `Novo ${id}`,
    ativo: true,
    preco_centavos: 1000,
    grupos_componentes: [],
    ...changes,
  }) as unknown as StorefrontProduct;
const menu = {
  produtos: [product('suco'), product('marmita', { grupos_componentes: [sizes] }), product('pudim', { ativo: false })],
  combos: [],
};

const item = (produto_id: string, changes: Partial<LastOrder['itens'][number]> = {}) => {
  return { produto_id, nome: `Antigo ${produto_id}`, quantidade: 1, observacao: null, componentes: [], ...changes };
};
const grande = { grupo_produto_id: 'vinculo-antigo', grupo_id: 'tamanho', componente_id: 'grande' };

test('a past order comes back at the prices and with the names of today', () => {
  const itens = [item('suco', { quantidade: 2.6, observacao: 'sem gelo' }), item('marmita', { componentes: [grande] })];
  const card = mapLastOrderToBag({ id: 'p', numero_pedido: 7, itens }, menu);
  expect(card.itens).toMatchObject([
    { produto: { nome: 'Novo suco' }, quantidade: 3, observacoes: 'sem gelo', preco_unitario_centavos: 1000 },
    { produto: { nome: 'Novo marmita' }, quantidade: 1, preco_unitario_centavos: 1500 },
  ]);
  expect(card.itens[1]?.componentes).toMatchObject([{ grupo_produto_id: 'vinculo-novo' }]);
  expect(card.foraDoCardapio).toEqual([]);
});

test.each([
  ['is gone', item('bolo')],
  ['is no longer offered', item('pudim')],
  ['has lost the chosen option', item('marmita', { componentes: [{ ...grande, componente_id: 'enorme' }] })],
  ['now asks for a choice', item('marmita')],
  ['was a combo that is gone', item('suco', { produto_combo_id: 'combo' })],
])('what %s is only named', (_why, gone) => {
  const card = mapLastOrderToBag({ id: 'p', numero_pedido: 7, itens: [item('suco'), gone] }, menu);
  expect(card.itens).toHaveLength(1);
  expect(card.foraDoCardapio).toEqual([gone.nome]);
});
