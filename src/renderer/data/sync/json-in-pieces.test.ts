/*
 * Checks that JSON read from bytes in pieces equals what `JSON.parse` makes of it, and that a
 * cut-off beginning still yields its complete entries.
 */
import { expect, test } from 'vitest';
import { firstEntries, parseJsonInPieces } from './json-in-pieces.ts';

const parse = (text: string, pieceSize?: number) =>
  parseJsonInPieces(new TextEncoder().encode(text), async () => {}, pieceSize);

/**
 * Quotes, backslashes, brackets and commas inside strings, and letters of several bytes, must not
 * be taken for the end of an entry wherever a piece ends.
 */
const produtos = [{ nome: 'Pão "francês", 1\\2 ]}: \\', itens: [[], { a: null }] }, { nome: 'Açaí 🍧' }, 7, 'a,b'];
const answer = { tables: { produtos, vazia: [] }, readModels: { 'GET /a:b': { data: produtos, total: 2 }, nada: {} } };

test.for([0, 10, 1000])('an answer read in pieces of %i bytes is the same answer', async (pieceSize) => {
  for (const text of [JSON.stringify(answer), JSON.stringify(answer, null, 2), ' null ']) {
    expect(await parse(text, pieceSize)).toEqual(JSON.parse(text));
  }
});

test('an answer that breaks off anywhere is no answer', async () => {
  const text = JSON.stringify(answer);
  for (let length = 0; length < text.length; length++) await expect(parse(text.slice(0, length), 10)).rejects.toThrow();
});

// An entry that is cut off is left out, even if it is the only one.
test.for<[string, unknown[]]>([
  ['[{"nome":"Zé, o ]"},{"n":2},{"nome":"cortado no me', [{ nome: 'Zé, o ]' }, { n: 2 }]],
  ['[{"nome":"uma só, e cortada no me', []],
  ['{"vendas":[1,2,3],"total":3,"pagina":1,"cor', []],
])('the first entries of %s', ([beginning, entries]) => {
  expect(firstEntries(new TextEncoder().encode(beginning))).toEqual(entries);
});
