/*
 * Runs readSignature with a fake program runner and checks how the path is handed over, how the
 * JSON answer is read and how an error is passed on.
 */
import { expect, test, vi } from 'vitest';
import type { RunProgram } from '../printing/run-program.ts';
import { readSignature } from './file-signature.ts';

test('the path reaches PowerShell as a value, never as part of the script', async () => {
  // Pasted into a script, the apostrophe would end a quoted string and $(calc) would be run as a
  // command.
  const path = `C:\\Users\\D'Ávila $(calc)\\Tolvarin-Reinstalar-1.2.0.exe`;
  const run = vi.fn<RunProgram>(async () => ({ output: '{"status":"Valid","publisher":"CN=Ávila"}', error: null }));
  expect(await readSignature(path, run)).toEqual({ status: 'Valid', publisher: 'CN=Ávila' });
  const [program, args, options] = run.mock.lastCall ?? [];
  expect(program).toBe('powershell.exe');
  expect(args?.at(-1)).toContain('Get-AuthenticodeSignature -LiteralPath $env:TOLVARIN_FILE');
  expect(args?.join()).not.toContain('calc');
  expect(options?.environment).toEqual({ TOLVARIN_FILE: path });

  run.mockResolvedValue({ output: '', error: 'acesso negado' });
  await expect(readSignature(path, run)).rejects.toThrow('acesso negado');
});
