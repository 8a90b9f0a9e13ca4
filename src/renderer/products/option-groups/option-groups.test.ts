import { expect, test } from 'vitest';
import { normalizeGrupoComponentes } from '../grupo-componentes-record.ts';
import { checkGroup, emptyRow, groupFormOf, withGroupChanges } from './group-form.ts';
import { inShownOrder, type ProductLink, withLink, withLinkChanges, withoutLink, withRules } from './product-links.ts';

const group = (nome: string) => normalizeGrupoComponentes({ id: nome, nome });

test('a group sends its named options in their order, the stored ones under their ids', () => {
  const componentes = [{ id: 'a', nome: 'Avelã', preco_adicional_centavos: 300 }];
  const form = groupFormOf(normalizeGrupoComponentes({ id: 'g', nome: ' Coberturas ', componentes }));
  form.rows.push({ ...emptyRow(), centavos: 200 }, { ...emptyRow(), nome: 'Morango ' });
  expect(checkGroup(form).body).toEqual({
    nome: 'Coberturas',
    tipo_calculo: 'soma',
    componentes: [
      { id: 'a', nome: 'Avelã', descricao: null, preco_adicional_centavos: 300, ativo: true, ordem: 0 },
      { nome: 'Morango', descricao: null, preco_adicional_centavos: 0, ativo: true, ordem: 1 },
    ],
  });
  expect(checkGroup(groupFormOf(group('Vazio'))).errors.rows).toBe('Adicione pelo menos um componente com nome.');
});

test.each([
  [[{ obrigatorio: true }], 1, 1],
  [[{ obrigatorio: true }, { obrigatorio: false }], 1, 1],
  [[{ minimo_escolhas: 3 }, { maximo_escolhas: 2 }], 3, 3],
  [[{ maximo_escolhas: 3 }, { minimo_escolhas: 5 }], 5, 5],
  [[{ maximo_escolhas: 0 }], 0, 1],
])('after %j a link asks for %i to %i choices', (edits, minimo_escolhas, maximo_escolhas) => {
  let link = withLink([], group('Molhos'))[0] as ProductLink;
  for (const edit of edits) link = withRules(link, edit);
  expect(link).toMatchObject({ minimo_escolhas, maximo_escolhas });
});

test('what others changed in a group meanwhile stays, and a retry adds no option twice', () => {
  const option = (nome: string, preco_adicional_centavos = 0) => ({ id: nome, nome, preco_adicional_centavos });
  const groupOf = (...componentes: ReturnType<typeof option>[]) =>
    normalizeGrupoComponentes({ id: 'g', nome: 'Coberturas', componentes });
  const opened = groupOf(option('Avelã'), option('Coco'), option('Doce'), option('Figo'));
  const form = groupFormOf(opened);
  form.rows = form.rows.filter(({ id }) => id !== 'Coco').map((row) => ({ ...row, ativo: row.id !== 'Avelã' }));
  form.rows.push({ ...emptyRow(), nome: 'Morango' });

  const stored = groupOf(option('Avelã', 300), option('Coco'), option('Figo'), option('Uva'), option('Morango'));
  expect(withGroupChanges(stored, opened, checkGroup(form).body).componentes).toMatchObject([
    { id: 'Avelã', preco_adicional_centavos: 300, ativo: false },
    { id: 'Figo' },
    { nome: 'Morango' },
    { id: 'Uva', ordem: 3 },
  ]);
});

test('links of one position stand by name, and close up when one is removed', () => {
  const links = ['Pão', 'Molhos', 'Água']
    .map(group)
    .reduce(withLink, [])
    .map((link) => withRules(link, { ordem: 5 }));
  expect(inShownOrder(links).map(({ grupo_nome }) => grupo_nome)).toEqual(['Água', 'Molhos', 'Pão']);
  expect(withoutLink(links, 'Água')).toMatchObject([
    { grupo_nome: 'Molhos', ordem: 0 },
    { grupo_nome: 'Pão', ordem: 1 },
  ]);
});

test('what others linked, changed and removed meanwhile stays so', () => {
  const [bread, sauces, salads] = ['Pão', 'Molhos', 'Saladas'].map(group).reduce(withLink, []) as [
    ProductLink,
    ProductLink,
    ProductLink,
  ];
  const edited = withLink([withRules(bread, { obrigatorio: true }), sauces, salads], group('Queijos'));
  const stored = withLink([bread, withRules(sauces, { maximo_escolhas: 4 })], group('Extras'));
  expect(withLinkChanges(stored, [bread, sauces, salads], edited)).toMatchObject([
    { grupo_id: 'Pão', obrigatorio: true, ordem: 0 },
    { grupo_id: 'Molhos', maximo_escolhas: 4, ordem: 1 },
    { grupo_id: 'Queijos', ordem: 2 },
    { grupo_id: 'Extras', ordem: 3 },
  ]);
});
