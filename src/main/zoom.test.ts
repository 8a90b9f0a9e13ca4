import { beforeEach, expect, test, vi } from 'vitest';
import { getConfigLocal, setConfigLocal } from '../controllers/sync/config-local.ts';
import type { ShellWindow } from './shell/desktop-shell.ts';
import { configurarZoom } from './zoom.ts';

vi.mock('../controllers/sync/config-local.ts');

let stored: string | null;
beforeEach(() => {
  stored = null;
  vi.mocked(getConfigLocal).mockImplementation(() => stored);
  vi.mocked(setConfigLocal).mockImplementation(({ valor } = {}) => {
    stored = String(valor);
    return { ok: true };
  });
});

test.each([
  ['1.5', '+', 2],
  ['1.5', '=', 2],
  ['-3.5', '-', -4],
  ['-4', '-', -4],
  ['6', '+', 6],
  ['2.5', '0', 0],
  ['grande', '+', 0.5],
  [null, '-', -0.5],
])('from %s, Ctrl with "%s" sets %d', (before, key, level) => {
  stored = before;
  const window = openWindow();
  window.press(key);
  expect(window.level).toBe(level);
  expect(stored).toBe(String(level));
  expect(openWindow().level).toBe(level);
});

test('without the database the window opens at 100 % and still zooms', () => {
  const fail = () => {
    throw new Error('sem banco');
  };
  vi.mocked(getConfigLocal).mockImplementation(fail);
  vi.mocked(setConfigLocal).mockImplementation(fail);
  const window = openWindow();
  expect(window.level).toBe(0);
  window.turnWheel('in');
  expect(window.level).toBe(0.5);
});

function openWindow() {
  const window = { level: Number.NaN, press: (_key: string) => {}, turnWheel: (_direction: 'in' | 'out') => {} };
  configurarZoom({
    setZoomLevel: (level) => {
      window.level = level;
    },
    onZoomGesture: (listener) => {
      window.turnWheel = listener;
    },
    onControlKeys: (_keys, listener) => {
      window.press = listener;
    },
  } as Partial<ShellWindow> as ShellWindow);
  return window;
}
