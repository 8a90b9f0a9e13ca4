import { expect, test } from 'vitest';
import { matchingServiceCodes } from './national-service-codes.ts';
import table from './nfse-service-codes.json';

const found = (typed: string) => matchingServiceCodes(table, typed).map(({ codigo }) => codigo);

test.each([
  ['SISTEMAS  analise', ['010101']],
  ['barbearia 0601', ['060101']],
  ['14.01.01', ['140101']],
  ['barbearia sistemas', []],
])('"%s" finds %j', (typed, codes) => {
  expect(found(typed)).toEqual(codes);
});

test.each([
  ['14.01', '140101'],
  ['601', '060101'],
  ['1.01', '010101'],
  ['20', '200101'],
])('"%s" finds the item of that number first', (typed, first) => {
  expect(found(typed)[0]).toBe(first);
});

test('blanks alone leave the whole table', () => {
  expect(found(' ')).toHaveLength(337);
});
