import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { rememberKeys } from './presses.ts';
import { holdKey, passOver, pressHeldKeys } from './type-ahead.ts';

class Key extends Event {
  key: string;
  ctrlKey: boolean;
  constructor(type: string, init: KeyboardEventInit) {
    super(type, { cancelable: true });
    this.key = init.key ?? '';
    this.ctrlKey = init.ctrlKey ?? false;
  }
}

const pressed: string[] = [];
/** What has the focus. It takes a key as a list does that is there. */
const list = new EventTarget();
list.addEventListener('keydown', (event) => {
  const { key, ctrlKey } = event as KeyboardEvent;
  pressed.push(ctrlKey ? `Ctrl+${key}` : key);
  event.preventDefault();
});

beforeEach(() => {
  pressed.length = 0;
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { activeElement: list, querySelectorAll: () => [] });
  vi.stubGlobal('KeyboardEvent', Key);
  vi.stubGlobal('HTMLButtonElement', class {});
  vi.stubGlobal('HTMLInputElement', class {});
  vi.stubGlobal('HTMLTextAreaElement', class {});
  const forget = rememberKeys();
  onTestFinished(() => {
    forget();
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });
});

/** While a list is awaited. Answers whether the key waits for it. */
function type(key: string): boolean {
  const letter = key.split('Ctrl+')[1];
  const event = new KeyboardEvent('keydown', { key: letter ?? key, ctrlKey: letter !== undefined });
  window.dispatchEvent(event);
  return holdKey(event);
}

test('keys that were quicker than a list are pressed in their order, once', () => {
  expect(['ArrowDown', 'ArrowDown', 'Enter', 'F2'].map(type)).toEqual([true, true, true, true]);
  pressHeldKeys();
  pressHeldKeys();
  expect(pressed).toEqual(['ArrowDown', 'ArrowDown', 'Enter', 'F2']);
});

test.each([
  ['cash', ['ArrowDown', 'Enter', 'F2', '5', '0', 'Enter']],
  ['the next article', ['ArrowDown', 'Enter', 'c', 'a', 'f', 'ArrowDown', 'Enter']],
  ['the customer', ['ArrowDown', 'Enter', 'F10', 'a', 'n', 'a']],
])('what is typed after a choice waits, too: %s', (_, keys) => {
  expect(keys.map(type)).not.toContain(false);
  pressHeldKeys();
  expect(pressed).toEqual(keys);
});

test.each([
  ['Shift', '*'],
  ['Dead', 'é'],
  ['Control', 'Ctrl+d'],
])('%s belongs to the key after it', (part, key) => {
  expect(['ArrowDown', 'Enter', part, key].map(type)).toEqual([true, true, false, true]);
  pressHeldKeys();
  expect(pressed).toEqual(['ArrowDown', 'Enter', key]);
});

test('a scan among them takes its digits along, and the others go on waiting', () => {
  ['ArrowDown', 'Enter', '7', '8'].map(type);
  const endOfScan = new KeyboardEvent('keydown', { key: 'Enter' });
  window.dispatchEvent(endOfScan);
  passOver(endOfScan, 2);
  pressHeldKeys();
  expect(pressed).toEqual(['ArrowDown', 'Enter']);
});

test.each([
  ['a letter, which changes the search', () => type('a')],
  ['a click', () => window.dispatchEvent(new Event('pointerdown'))],
  ['three seconds', () => vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 3001)],
])('%s in between drops them', (_, interfere) => {
  type('ArrowDown');
  type('ArrowDown');
  interfere();
  pressHeldKeys();
  expect(pressed).toEqual([]);
});

test('only what follows the interruption is pressed', () => {
  type('ArrowDown');
  type('a');
  type('Enter');
  pressHeldKeys();
  expect(pressed).toEqual(['Enter']);
});
