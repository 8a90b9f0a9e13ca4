import { expect, test } from 'vitest';
import { createScanReader } from './scan-reader.ts';

/** A number among the keys is a pause, in milliseconds. */
function codeOf(keys: readonly (string | number)[], repeat = false): string | null {
  const read = createScanReader();
  let timeStamp = 0;
  for (const key of keys) {
    timeStamp += typeof key === 'number' ? key : 10;
    if (typeof key === 'string') read({ key, timeStamp, repeat });
  }
  return read({ key: 'Enter', timeStamp: timeStamp + 10, repeat: false }).code;
}

test.each([
  ['eight quick digits', [...'78912345'], '78912345'],
  ['seven are a weight or a short code', [...'7891234'], null],
  ['a hand pauses', [...'7891', 90, ...'2345'], null],
  ['what was typed before is no part of it', [...'35', 400, ...'78912345'], '78912345'],
  ['digits that need Shift', [...'78912345'].flatMap((digit) => ['Shift', digit]), '78912345'],
  ['a phone, and an Enter for something else', [...'11987654321', 400], null],
  ['an Enter after the scan has ended', [...'78912345', 'Enter'], null],
  ['an arrow in between', [...'78912345', 'ArrowDown'], null],
])('%s', (_what, keys, code) => {
  expect(codeOf(keys)).toBe(code);
});

test('a digit held down is no scan', () => {
  expect(codeOf([...'00000000'], true)).toBeNull();
});
