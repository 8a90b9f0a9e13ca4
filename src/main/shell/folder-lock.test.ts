import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { takeFolderLock } from './folder-lock.ts';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), `tolvarin-lock-${'pasta-funda-'.repeat(9)}`));
});
afterEach(() => rmSync(folder, { recursive: true }));

test('a second start gets no lock and makes itself heard; another folder is free', async () => {
  const heard = vi.fn();
  const first = takeFolderLock(folder, heard);
  expect(takeFolderLock(folder, () => {})).toBeNull();
  await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce(), { timeout: 10_000 });

  const elsewhere = takeFolderLock(join(folder, 'outra'), () => {});
  expect(elsewhere).not.toBeNull();
  elsewhere?.release();
  first?.release();
  const next = takeFolderLock(folder, () => {});
  expect(next).not.toBeNull();
  next?.release();
});

test('a killed holder leaves no lock behind', async () => {
  const script = `import { takeFolderLock } from './src/main/shell/folder-lock.ts';
    globalThis.lock = takeFolderLock(${JSON.stringify(folder)}, () => {});
    console.log('held');`;
  const holder = spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '--eval', script]);
  await once(holder.stdout, 'data');
  expect(takeFolderLock(folder, () => {})).toBeNull();

  holder.kill('SIGKILL');
  await once(holder, 'exit');
  const lock = takeFolderLock(folder, () => {});
  expect(lock).not.toBeNull();
  lock?.release();
});
