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

test('blanks alone leave the whole table', () => {
  expect(found(' ')).toHaveLength(337);
});
