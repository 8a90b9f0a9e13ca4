import { expect, test } from 'vitest';
import { menuSections } from './menu/menu-sections.ts';
import { togglePublicOption } from './menu/public-options.ts';
import type { CardapioPublicoGrupo, CardapioPublicoProduto } from './mesa-publica-record.ts';
import {
  addToPublicCart,
  atMenuPrices,
  cartTotalCentavos,
  type PublicCart,
  takeOneOf,
  withoutSent,
} from './public-cart.ts';

function product(nome: string, categoria: string, descricao: string | null = null): CardapioPublicoProduto {
  return { id: nome, nome, descricao, categoria, preco_centavos: 1000, url_imagem: null, grupos_componentes: [] };
}

const chope = product('Chope', 'Bebidas');
const pizza = product('Pizza', 'Forno', 'Com limão siciliano');
const borda = [{ componente_item_id: 'b', grupo_nome: 'Borda', nome: 'Recheada', preco_adicional_centavos: 250 }];
const listed = (cart: PublicCart) => cart.map(({ item }) => `${item.quantidade} ${item.descricao}`);

test('a plain product grows its line, and each choice of options is a line of its own', () => {
  const drinks = addToPublicCart(addToPublicCart([], chope), chope);
  const cart = addToPublicCart(addToPublicCart(drinks, pizza, borda, 250), pizza, borda, 250);
  expect(listed(cart)).toEqual(['2 Chope', '1 Pizza', '1 Pizza']);
  expect(cartTotalCentavos(cart)).toBe(4500);
  expect(listed(takeOneOf(takeOneOf(cart, 'Chope'), 'Pizza'))).toEqual(['1 Chope', '1 Pizza']);
});

test('what was added while an order travelled stays in the cart', () => {
  const sent = addToPublicCart(addToPublicCart([], chope), pizza, borda, 250);
  expect(listed(withoutSent(addToPublicCart(sent, chope), sent))).toEqual(['1 Chope']);
});

test("the cart follows the menu's new prices, those of the options too", () => {
  const rules = { obrigatorio: false, minimo_escolhas: 0, maximo_escolhas: 1, tipo_calculo: 'soma' } as const;
  const componentes = [{ id: 'b', nome: 'Recheada', preco_adicional_centavos: 400 }];
  const grupos_componentes = [{ grupo_id: 'g', grupo_nome: 'Borda', componentes, ...rules }];
  const cart = addToPublicCart(addToPublicCart([], chope), pizza, borda, 250);
  expect(cartTotalCentavos(atMenuPrices(cart, [{ ...pizza, preco_centavos: 2000, grupos_componentes }]))).toBe(3400);
});

test.each([
  [1, 'ab', 'b'],
  [1, 'aa', ''],
  [2, 'bac', 'ba'],
  [2, 'abac', 'bc'],
])('with at most %i, the taps %s choose "%s"', (maximo_escolhas, taps, chosen) => {
  const rules = { obrigatorio: false, minimo_escolhas: 0, maximo_escolhas, tipo_calculo: 'soma' } as const;
  const group: CardapioPublicoGrupo = { grupo_id: 'g', grupo_nome: 'Molhos', componentes: [], ...rules };
  let choices = togglePublicOption({}, group, option(taps.charAt(0)));
  for (const id of taps.slice(1)) choices = togglePublicOption(choices, group, option(id));
  expect(choices.g?.map(({ componente_item_id }) => componente_item_id).join('')).toBe(chosen);
});

const option = (id: string) => ({ id, nome: 'Molho', preco_adicional_centavos: null });

test.each([
  ['todos', ' LIMAO ', ['Bebidas: Suco de Limão', 'Forno: Pizza']],
  ['todos', 'bebid', ['Bebidas: Chope, Suco de Limão']],
  ['Forno', 'chope', []],
])('the menu under %s, searched for "%s"', (category, search, shown) => {
  const sections = menuSections([chope, pizza, product('Suco de Limão', 'Bebidas')], category, search);
  expect(sections.map(({ name, produtos }) => `${name}: ${produtos.map(({ nome }) => nome).join(', ')}`)).toEqual(
    shown,
  );
});
