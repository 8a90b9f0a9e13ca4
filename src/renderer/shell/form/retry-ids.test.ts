import { expect, test } from 'vitest';
import { createRetryIds } from './retry-ids.ts';

test('a retry keeps its id only for the same values of the same record, until a try succeeds', () => {
  const ids = createRetryIds();
  const load = (cliente: string, valor: number) => ids.forTry(cliente)({ valor }).offline_id;
  const first = load('lia', 50);
  expect(load('lia', 60)).not.toBe(first);
  expect(load('rui', 50)).not.toBe(first);
  expect(load('lia', 50)).toBe(first);
  ids.settle('lia');
  expect(load('lia', 50)).not.toBe(first);
});

test('two equal lines of an order have an id each, and keep it', () => {
  const ids = createRetryIds();
  const order = () => [{ produto: 'chope' }, { produto: 'chope' }].map(ids.forTry('mesa 4'));
  const sent = order();
  expect(sent[0]?.offline_id).not.toBe(sent[1]?.offline_id);
  expect(order()).toEqual(sent);
});

test('an unanswered try stays open while others have other values, until one succeeds', () => {
  const ids = createRetryIds();
  const load = (valor: number) => ids.forTry('lia')({ valor });
  load(50);
  ids.leaveOpen('lia');
  load(50);
  expect(ids.isEarlierOpen('lia')).toBe(false);
  load(60);
  expect(ids.isEarlierOpen('lia')).toBe(true);
  ids.settle('lia');
  load(60);
  expect(ids.isEarlierOpen('lia')).toBe(false);

  load(70);
  ids.leaveOpen('lia');
  load(70);
  ids.refuse('lia');
  load(80);
  expect(ids.isEarlierOpen('lia'), 'the first try was refused in the end').toBe(false);
});
