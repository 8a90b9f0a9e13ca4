import { expect, test } from 'vitest';
import { preparationUnit } from '../../../testing/preparation-unit.ts';
import { editedUnits } from './edited-line-rules.ts';
import type { PreparationStatus } from './preparo-record.ts';

test.each<[string, PreparationStatus[], [before: number, after: number], string[], number]>([
  ['fewer: the latest that nobody has begun leave', ['preparando', 'pendente', 'pendente'], [3, 2], ['2'], 0],
  ['fewer than were begun: those are made all the same', ['preparando', 'pronto', 'pendente'], [3, 1], ['2'], 0],
  ['more: only what was added is ordered', ['entregue'], [1, 3], [], 2],
  ['more after it had fallen', ['pendente', 'cancelado', 'cancelado'], [1, 3], [], 2],
  ['more, of which some were begun before it fell', ['preparando', 'preparando'], [1, 3], [], 1],
  ['more of a line that the kitchen had dismissed', [], [2, 3], [], 1],
  ['another weight of one portion', ['pendente'], [0.3, 1.2], [], 0],
])('%s', (_, statuses, [before, after], leaving, added) => {
  const units = statuses.map((status_preparo, index) => preparationUnit(`${index}`, { status_preparo }));
  const edit = editedUnits(units, { before, after, observacoes: null });
  expect([edit.leaving.map(({ id }) => id), edit.added]).toEqual([leaving, added]);
});

test('what is still on the board gets the new note, and its ticket no longer waits for what has left', () => {
  const units = [
    preparationUnit('a', { status_preparo: 'entregue', quantidade_original: 3 }),
    preparationUnit('b', { quantidade_original: 3 }),
    preparationUnit('c', { quantidade_original: 3 }),
  ];
  const { changed } = editedUnits(units, { before: 3, after: 2, observacoes: 'ALERGIA a amendoim' });
  expect(changed).toMatchObject([{ id: 'b', observacoes: 'ALERGIA a amendoim', quantidade_original: 2 }]);
});
