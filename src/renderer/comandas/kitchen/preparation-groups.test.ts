import { expect, test } from 'vitest';
import { preparationUnit as unit } from '../../../../testing/preparation-unit.ts';
import type { PreparationPrintMode } from '../preparo-record.ts';
import { parsePreparationNotes, sharedCategory } from './cards/card-texts.ts';
import {
  groupKitchenCards,
  groupKitchenHistory,
  groupKitchenPrintJobs,
  groupPreparationItems,
  ticketForm,
} from './preparation-groups.ts';
import { formatElapsedShort, isPreparationItemUrgent } from './preparation-times.ts';

const grill = { lote_pedido_id: 'p1', categoria_id: '7', categoria_nome_snapshot: 'Grelha' };
const order = [
  unit('a', grill),
  unit('b', { ...grill, observacoes: 'mal passado' }),
  unit('c', { ...grill, descricao: 'Coalho' }),
  unit('d', { lote_pedido_id: 'p1', descricao: 'Pudim' }),
  unit('e', { ...grill, destino: 'bar' }),
];

test.each<[PreparationPrintMode | null, string[]]>([
  ['por_produto', ['ab', 'c', 'd', 'e']],
  ['por_categoria', ['abc', 'd', 'e']],
  ['por_pedido', ['abcd', 'e']],
  [null, ['abc', 'd', 'e']],
])('an order makes the same cards, jobs and tickets (%s)', (mode, members) => {
  for (const group of [groupKitchenCards, groupKitchenPrintJobs, groupPreparationItems]) {
    expect(group(order, mode).map(({ ids }) => ids.join(''))).toEqual(members);
  }
});

test('cards split by status, while jobs and tickets keep the active units of a line together', () => {
  const early = '2026-03-10T19:00:00Z';
  const line = [
    unit('a', { status_preparo: 'preparando' }),
    unit('b', { solicitado_em: early }),
    unit('c', { status_preparo: 'pronto' }),
  ];
  expect(groupKitchenCards(line).map(({ ids }) => ids)).toEqual([['b'], ['a'], ['c']]);
  expect(groupKitchenPrintJobs(line)).toMatchObject([
    { quantidade: 2, status_preparo: 'pendente', ids_pendentes: ['b'], solicitado_em: early },
  ]);
  expect(groupPreparationItems(line, null)).toMatchObject([
    { ids: ['a', 'b'], status_preparo: 'preparando', solicitado_em: line[0]?.solicitado_em },
  ]);
});

test('equal lines of a comanda share a card, but not a ticket', () => {
  const lines = [unit('a'), unit('b', { comanda_item_id: 'l2' })];
  expect([groupKitchenCards(lines).length, groupKitchenPrintJobs(lines).length]).toEqual([1, 2]);
});

test('a ticket lists its lines when it has several, and names its category only in that mode', () => {
  const [several, single] = groupKitchenPrintJobs(order, 'por_categoria').map(ticketForm);
  expect(several).toMatchObject({
    categoria_nome: 'Grelha',
    itens: [{}, { observacoes: 'mal passado' }, { descricao: 'Coalho' }],
  });
  expect(single).not.toHaveProperty('itens');
  expect(groupKitchenPrintJobs(order, 'por_pedido').map(ticketForm)[0]?.categoria_nome).toBeNull();
  expect(groupPreparationItems(order, 'por_categoria')[0]).toMatchObject({
    categoria_nome: 'Grelha',
    itens: several?.itens,
  });
});

test('a card names the one category of its lines', () => {
  const sweet = unit('f', { lote_pedido_id: 'p1', descricao: 'Doce', categoria_nome_snapshot: 'Sobremesas' });
  const categoryOf = (items: typeof order) => groupKitchenCards(items, 'por_pedido').map(sharedCategory)[0];
  expect([categoryOf(order), categoryOf([...order, sweet])]).toEqual(['Grelha', null]);
});

test('the history begins with what ended last', () => {
  const ended = [
    unit('a', { status_preparo: 'entregue', entregue_em: '2026-03-10T20:10:00Z' }),
    unit('b', { status_preparo: 'cancelado', cancelado_em: '2026-03-10T20:20:00Z' }),
  ];
  expect(groupKitchenHistory(ended).map(({ id }) => id)).toEqual(['b', 'a']);
});

test.each([
  [null, [], ''],
  ['sem gelo | +limão, + açúcar', ['limão', 'açúcar'], 'sem gelo'],
  ['+gelo, bem cheio || , | copo alto', [], '+gelo, bem cheio , copo alto'],
])('the notes %j', (notes, components, note) => {
  expect(parsePreparationNotes(notes)).toEqual({ components, note });
});

test.each([
  [-5, {}, '0s', false],
  [599, { tempo_preparo_minutos: 0 }, '9min', false],
  [600, { tempo_preparo_minutos: -1 }, '10min', true],
  [180, { tempo_preparo_minutos: 3 }, '3min', true],
  [3600, { status_preparo: 'preparando' as const }, '1h', false],
  [7500, {}, '2h5min', true],
])('after %i s, %j has waited %s; urgent: %s', (seconds, fields, elapsed, isUrgent) => {
  const item = unit('a', fields);
  const now = Date.parse(item.solicitado_em) + seconds * 1000;
  expect([formatElapsedShort(item.solicitado_em, now), isPreparationItemUrgent(item, now)]).toEqual([
    elapsed,
    isUrgent,
  ]);
});
