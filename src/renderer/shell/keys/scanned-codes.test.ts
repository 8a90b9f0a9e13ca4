import { expect, test } from 'vitest';
import { scanAmong } from './scanned-codes.ts';

/** A number among the keys is a pause, in milliseconds. */
function codeOf(typed: readonly (string | number)[], repeat = false): string {
  let timeStamp = 0;
  const keys = typed.flatMap((key) => {
    timeStamp += typeof key === 'number' ? key : 10;
    return typeof key === 'string' ? [{ event: { key, timeStamp, repeat, ctrlKey: false } }] : [];
  });
  const end = { event: { key: 'Enter', timeStamp: timeStamp + 10, repeat: false, ctrlKey: false } };
  return scanAmong([...keys, end])
    .map(({ event }) => event.key)
    .join('');
}

test.each([
  ['eight quick digits', [...'78912345'], '78912345'],
  ['seven are a weight or a short code', [...'7891234'], ''],
  ['a hand', [...'78912345'].flatMap((digit) => [80, digit]), ''],
  ['a digit that comes late', [...'7891', 150, ...'2345'], '78912345'],
  ['one from a slow scanner', [...[...'7891'].flatMap((digit) => [35, digit]), 290, ...'234567895'], '7891234567895'],
  ['uneven keys', [...'7891234567895'].flatMap((digit, place) => [place % 5 === 0 ? 55 : 42, digit]), '7891234567895'],
  ['one behind an amount', [80, '7', 80, '0', 80, '0', 280, ...'7891', 150, ...'2345'], '78912345'],
  ['what was typed before is no part of it', [...'35', 400, ...'78912345'], '78912345'],
  ['digits that need Shift', [...'78912345'].flatMap((digit) => ['Shift', digit]), '78912345'],
  ['a phone, and an Enter for something else', [...'11987654321', 400], ''],
  ['an Enter after the scan has ended', [...'78912345', 'Enter'], ''],
  ['an arrow in between', [...'78912345', 'ArrowDown'], ''],
  ['a date from quick hands on a keypad', [...'05012027'].flatMap((digit) => [70, digit]), ''],
  ['a telephone with its country', [...'5511987654321'].flatMap((digit) => [70, digit]), ''],
  ['a short code from a slow scanner', [...'78912345'].flatMap((digit) => [45, digit]), '78912345'],
  ['an article from a slower one', [...'7891234567895'].flatMap((digit) => [60, digit]), '7891234567895'],
])('%s', (_what, keys, code) => {
  expect(codeOf(keys)).toBe(code);
});

test('a digit held down is no scan', () => {
  expect(codeOf([...'00000000'], true)).toBe('');
});
