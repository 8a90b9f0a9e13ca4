import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { findChromium } from './find-chromium.ts';

let folder: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-navegador-'));
  for (const name of ['CHROMIUM_PATH', 'PATH', 'ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'])
    vi.stubEnv(name, '');
});
afterEach(() => rmSync(folder, { recursive: true }));

// A Mac's folders for programs are no variables.
test.skipIf(process.platform === 'darwin').each([
  ['ProgramFiles', 'Google/Chrome/Application/chrome.exe'],
  ['LOCALAPPDATA', 'Google/Chrome/Application/chrome.exe'],
  ['ProgramFiles(x86)', 'Microsoft/Edge/Application/msedge.exe'],
])('finds what Windows has in %s, though not on PATH', (variable, program) => {
  vi.stubEnv(variable, folder);
  expect(findChromium()).toBeNull();
  const path = join(folder, program);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, '', { mode: 0o755 });
  expect(findChromium()).toBe(path);
});
