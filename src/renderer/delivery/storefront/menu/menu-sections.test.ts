import { expect, test } from 'vitest';
import type { StorefrontCombo, StorefrontProduct } from '../api/public-store-record.ts';
import { menuSectionId, shownMenu } from './menu-sections.ts';

const product = (nome: string, categoria: string | null, changes: Partial<StorefrontProduct> = {}) =>
  ({ id: nome, nome, categoria, descricao: null, ativo: true, preco_centavos: 1000, ...changes }) as StorefrontProduct;
const combo = (nome: string) => ({ id: nome, nome, descricao: null, tipo: 'combo' }) as StorefrontCombo;

const menu = {
  produtos: [
    product('Pão de queijo', 'Lanches', { produto_destaque_delivery: true }),
    product('Suco', null, { descricao: 'Com pão na chapa' }),
    product('Coxinha', 'Lanches', { promocao: true, preco_promocional: 5 }),
    product('Fora de linha', 'Lanches', { ativo: false, produto_destaque_delivery: true }),
    product('Kit festa', 'Combos'),
  ],
  combos: [combo('Café da manhã')],
};
const sectionsOf = (search: string) =>
  shownMenu(menu, search).sections.map(({ nome, itens }) => [nome, ...itens.map((item) => item.nome)]);

test('the menu stands in the order of the store, with the combos first', () => {
  const whole = [
    ['Combos', 'Café da manhã', 'Kit festa'],
    ['Lanches', 'Pão de queijo', 'Coxinha'],
    ['Sem categoria', 'Suco'],
  ];
  expect(sectionsOf('')).toEqual(whole);
  expect(sectionsOf('   ')).toEqual(whole);
});

test('a search looks into names and descriptions, and leaves out highlights and promotions', () => {
  expect(sectionsOf(' PÃO ')).toEqual([
    ['Lanches', 'Pão de queijo'],
    ['Sem categoria', 'Suco'],
  ]);
  const strips = (search: string) => {
    const { destaques, promocoes } = shownMenu(menu, search);
    return [...destaques, ...promocoes].map(({ nome }) => nome);
  };
  expect(strips('')).toEqual(['Pão de queijo', 'Coxinha']);
  expect(strips('pão')).toEqual([]);
});

test.each([
  ['Açaí & Cia', 'secao-acai-cia'],
  ['Pizzas!', 'secao-pizzas-'],
])('the anchor of %s is %s', (nome, id) => {
  expect(menuSectionId(nome)).toBe(id);
});
