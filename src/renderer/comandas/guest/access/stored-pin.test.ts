import { expect, test } from 'vitest';
import { storedPin } from './stored-pin.ts';

const HOUR = 60 * 60 * 1000;

test.each([
  ['nearly six hours old', JSON.stringify({ pin: '4121', ts: 4 * HOUR + 1 }), '4121'],
  ['six hours old', JSON.stringify({ pin: '4121', ts: 4 * HOUR }), null],
  ['without its time', JSON.stringify({ pin: '4121' }), null],
  ['without its PIN', JSON.stringify({ ts: 10 * HOUR }), null],
  ['unreadable', '{pin', null],
])('an entry that is %s', (_, text, pin) => {
  const entries = new Map([['mesa-pin-7', text]]);
  const storage = {
    getItem: (name: string) => entries.get(name) ?? null,
    setItem: entries.set.bind(entries),
    removeItem: entries.delete.bind(entries),
  };
  const stored = storedPin(
    '7',
    () => storage,
    () => 10 * HOUR,
  );
  expect(stored.read()).toBe(pin);
  expect(entries.size).toBe(pin ? 1 : 0);
});
