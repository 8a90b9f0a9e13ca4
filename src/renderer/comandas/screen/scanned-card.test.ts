import { expect, test } from 'vitest';
import { readCard } from './scanned-card.ts';

/** What is read at each Enter: a code, or whether the scanner has pressed it. A number among the keys is a pause, in milliseconds. */
function read(typed: readonly (string | number)[], { repeat = false, isInSearch = false } = {}) {
  let timeStamp = 1000;
  const keys = typed.flatMap((key) => {
    timeStamp += typeof key === 'number' ? key : 10;
    return typeof key === 'string' ? [{ event: { key, timeStamp, repeat, ctrlKey: false } }] : [];
  });
  return keys.flatMap(({ event: { key } }, place) => {
    const { code, isScanned } = readCard(keys.slice(0, place + 1), isInSearch);
    return key === 'Enter' ? [code?.map(({ event }) => event.key).join('') ?? isScanned] : [];
  });
}

test.each([
  ['letters and digits', [...'TAM-0042', 'Enter'], ['TAM-0042']],
  ['capitals with Shift', ['Shift', 'T', 'Shift', 'A', ...'42', 'Enter'], ['TA42']],
  ['a key that comes late', [...'TAM-00', 180, ...'42', 'Enter'], ['TAM-0042']],
  ['a second Enter', [...'101', 'Enter', 'Enter'], ['101', true]],
  ['an Enter by hand after the scan', [...'101', 'Enter', 300, 'Enter'], ['101', false]],
  ['the next card', [...'101', 'Enter', 300, ...'102', 'Enter'], ['101', '102']],
  ['what was pressed before is no part of it', ['5', 600, ...'101', 'Enter'], ['101']],
  ['a name, Tab and Enter', [...'Ana', 'Tab', 'Enter'], [false]],
  ['a hand', [...'0042'].flatMap((key) => [key, 110]).concat('Enter'), [false]],
  ['a short code', [...'12', 'Enter'], ['12']],
  ['one key', ['1', 'Enter'], [false]],
  ['Enter twice by a quick hand', ['Enter', 'Enter'], [false, false]],
])('%s', (_what, keys, readings) => {
  expect(read(keys)).toEqual(readings);
});

test('a key held down is no scan', () => {
  expect(read([...'0000', 'Enter'], { repeat: true })).toEqual([false]);
});

test("a table's number that is typed quickly into the search is no card", () => {
  expect(read(['1', 60, '3', 60, 'Enter'], { isInSearch: true })).toEqual([false]);
  expect(read([...'13', 'Enter'], { isInSearch: true })).toEqual(['13']);
});
