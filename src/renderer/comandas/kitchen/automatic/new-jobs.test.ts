import { expect, test, vi } from 'vitest';
import { preparationUnit } from '../../../../../testing/preparation-unit.ts';
import { groupKitchenPrintJobs } from '../preparation-groups.ts';
import { NewJobs } from './new-jobs.ts';

const nothing = () => expect.unreachable();

/** The board while it has so many units of a line. */
const boardWith = (units: number, quantidade_original = 1) =>
  groupKitchenPrintJobs(
    Array.from({ length: units }, (_, index) => preparationUnit(`${index}`, { quantidade_original })),
  );

test.each([
  ['what waited at the opening is left alone', 1, 1, [1, 1], []],
  ['until it grows', 1, 1, [1, 2, 3], [2]],
  ['a new line waits for all its units', 0, 3, [2, 3, 3], [3]],
  ['a line of 2,4 has two', 0, 2.4, [1, 2], [2]],
  ['what has left the board is forgotten', 1, 1, [0, 1], [1]],
])('%s', async (_, atOpening, ordered, lists, treated) => {
  const newJobs = new NewJobs();
  newJobs.treat(boardWith(atOpening, ordered), {}, nothing);
  const quantities: number[] = [];
  for (const units of lists) {
    newJobs.treat(boardWith(units, ordered), {}, async (job) => void quantities.push(job.quantidade));
    await new Promise(setImmediate);
  }
  expect(quantities).toEqual(treated);
});

test('a job that failed is tried again with the next list', async () => {
  const newJobs = new NewJobs();
  newJobs.treat([], {}, nothing);
  const print = vi.fn().mockRejectedValueOnce(new Error('Sem papel')).mockResolvedValue(undefined);
  for (let list = 0; list < 3; list++) {
    newJobs.treat(boardWith(1), {}, print);
    await new Promise(setImmediate);
  }
  expect(print).toHaveBeenCalledTimes(2);
});

test('what waits at a station that comes into view is left alone, and what arrives there is not', () => {
  const newJobs = new NewJobs();
  const jobs = (...destinos: string[]) =>
    groupKitchenPrintJobs(
      destinos.map((destino, index) => preparationUnit(`${index}`, { destino, comanda_item_id: `l${index}` })),
    );
  newJobs.treat(jobs('bar'), { destino: 'bar' }, nothing);
  newJobs.treat(jobs('bar', 'cozinha'), {}, nothing);
  const treatment = vi.fn(async () => undefined);
  newJobs.treat(jobs('bar', 'cozinha', 'cozinha', 'copa'), {}, treatment);
  expect(treatment).toHaveBeenCalledTimes(2);
});
