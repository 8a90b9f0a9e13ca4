/*
 * Checks how a stored answer is searched and cut into pages, and that its shape survives when no
 * pages are wanted.
 */
import { expect, test } from 'vitest';
import { paginateReadModel } from './read-model-paging.ts';

const rows = Array.from({ length: 25 }, (_, i) => ({ nome: `Açaí ${i + 1}` }));
const paged = { searchFields: ['nome'], paginated: true };
const stored = { data: rows, page: 1, perPage: 30, filial: 'centro' };

// Page 3 at ten per page holds the last five of 25 rows. A size that is no number gives way to the
// stored 30. The search ignores case and accents, and finds 7 within 17 as well.
test.each([
  ['all of a stored page', stored, {}, { ...stored, total: 25 }],
  ['the page asked for', stored, { page: '3', perPage: '10' }, { data: rows.slice(20), page: 3, perPage: 10 }],
  ['a page size that is no number', stored, { perPage: 'x', page: '' }, { data: rows, page: 1, perPage: 30 }],
  ['a list without a page size', rows, {}, { data: rows, page: 1, perPage: 25, total: 25 }],
  ['an empty list', [], {}, { data: [], page: 1, perPage: 30, total: 0 }],
  ['the rows found', { rows }, { busca: ' ACAI 7' }, { data: [{ nome: 'Açaí 7' }, { nome: 'Açaí 17' }], total: 2 }],
])('%s', (_what, model, params, page) => {
  expect(paginateReadModel(model, paged, params)).toMatchObject(page);
});

test('without pages, an answer keeps its shape', () => {
  const found = [{ nome: 'Açaí 25' }];
  expect(paginateReadModel(rows, { searchFields: ['nome'] }, { q: '25' })).toEqual(found);
  // The other fields stay as stored, even though only one row is left.
  expect(paginateReadModel(stored, { searchFields: ['nome'] }, { q: '25' })).toEqual({ ...stored, data: found });
});
