import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openCashDrawer, openDrawerWindowsRaw } from './cash-drawer.ts';
import { listDevicePorts } from './device-ports.ts';
import { sendBytesToPort, sendPortPrintJob } from './port-printer.ts';
import type { ProgramRun, RunOptions, RunProgram } from './run-program.ts';

/** What Windows would have been asked to run, with the temporary files as they were then. */
let runs: { program: string; args: readonly string[]; options: RunOptions; files: Record<string, string> }[];

const home = process.cwd();
let folder: string;

beforeEach(() => {
  runs = [];
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-ports-'));
  // Outside Windows a device path is a file's name like any other.
  process.chdir(folder);
});
afterEach(() => {
  process.chdir(home);
  rmSync(folder, { recursive: true });
});

test.skipIf(process.platform === 'win32').each([
  ['com3', '\\\\.\\COM3'],
  ['LPT1:', '\\\\.\\LPT1'],
  ['\\\\.\\COM4', '\\\\.\\COM4'],
  ['USB', '\\\\.\\USB'],
])('%s is written to directly', async (portName, device) => {
  writeFileSync(device, '');
  expect(await sendPortPrintJob({ segments: [{ t: 'l', v: 'OK' }], portName: ` ${portName} ` })).toEqual({
    ok: true,
    error: null,
    printerName: portName.toUpperCase(),
  });
  expect(readFileSync(device, 'latin1')).toContain('OK\r\n');
});

test('a port that is missing, or is a file, does not open', async () => {
  expect(await openCashDrawer({ modoConexao: 'porta', portaDispositivo: 'COM999' })).toEqual({
    ok: false,
    error: expect.stringMatching(/^Erro ao abrir COM999: ./),
  });
  for (const path of ['C:\\NOTA.TXT', '\\\\.\\COM1\\..\\C:\\NOTA.TXT']) {
    expect(await sendBytesToPort(Buffer.from('x'), path)).toMatchObject({
      error: expect.stringContaining('não é uma porta'),
    });
  }
});

test('a shared printer gets a copy of the bytes, and its name stays data', async () => {
  const share = '\\\\LOJA\\BAR & GRILL 100%PATH% !';
  expect(await sendBytesToPort(Buffer.from('recibo'), share, windows())).toEqual({ ok: true, error: null });
  const [run] = runs;
  expect([run?.program, ...(run?.args ?? [])].join(' ')).toBe(
    'cmd.exe /d /v:on /s /c "chcp 65001 >nul & copy /b "!TOLVARIN_BYTES!" "!TOLVARIN_SHARE!""',
  );
  const { TOLVARIN_BYTES = '', TOLVARIN_SHARE } = run?.options.environment ?? {};
  expect(TOLVARIN_SHARE).toBe(share);
  expect(run?.files[TOLVARIN_BYTES]).toBe('recibo');
  expect(existsSync(TOLVARIN_BYTES)).toBe(false);

  expect(await sendBytesToPort(Buffer.from('x'), '//loja/bar', windows({ error: 'Acesso negado.' }))).toEqual({
    ok: false,
    error: 'Falha ao imprimir em //LOJA/BAR: Acesso negado.',
  });
  expect(runs[1]?.options.environment?.TOLVARIN_SHARE).toBe('\\\\LOJA\\BAR');
});

test.each<[Partial<ProgramRun>, string | null]>([
  [{ output: 'OK' }, null],
  [{ output: 'NENHUM_DISPOSITIVO', error: 'código 1' }, 'Nenhuma impressora USB encontrada.'],
  [{ output: 'FALHA', error: 'código 1' }, 'Falha ao escrever na impressora USB: código 1'],
])('a USB printer whose script ends with %o', async (end, error) => {
  expect(await sendBytesToPort(Buffer.from('recibo'), 'usb002', windows(end))).toEqual({ ok: error === null, error });
  const args = runs[0]?.args ?? [];
  expect(args.slice(0, 5)).toEqual(['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass', '-File']);
  const [script = '', bytes = ''] = args.slice(5);
  expect(runs[0]?.files[script]).toContain('28d78fad-5a12-11d1-ae5b-0000f803a8c2');
  expect(runs[0]?.files[bytes]).toBe('recibo');
  expect([script, bytes].some(existsSync)).toBe(false);
});

test('the drawer of a Windows printer opens through the spooler, and the printer’s name stays data', async () => {
  const printerName = `Balcão "1"; $(calc) & 100%`;
  expect(await openDrawerWindowsRaw(printerName, windows())).toEqual({ ok: true, error: null });
  const [run] = runs;
  const script = Object.values(run?.files ?? {}).join();
  expect(script).toContain('SendBytes($env:TOLVARIN_PRINTER, [byte[]](27, 112, 0, 25, 250))');
  expect(script + run?.args.join()).not.toContain('calc');
  expect(run?.options.environment).toEqual({ TOLVARIN_PRINTER: printerName });
  expect(await openCashDrawer({ printerName: ' ' })).toMatchObject({ error: 'Impressora do sistema não configurada.' });
});

test.each([
  [
    '[{"Name":" com1: ","Description":" Porta Serial "},{"Name":null}]',
    [{ name: 'COM1:', description: 'Porta Serial' }],
  ],
  ['{"Name":"USB001","Description":null}', [{ name: 'USB001', description: '' }]],
  ['', []],
  ['Get-PrinterPort : erro', []],
])('ports listed as %s', async (output, ports) => {
  expect(await listDevicePorts(windows({ output }))).toEqual(ports);
});

function windows(end: Partial<ProgramRun> = {}): RunProgram {
  return async (program, args, options) => {
    const paths = [...args, ...Object.values(options.environment ?? {})].filter(existsSync);
    const files = Object.fromEntries(paths.map((path) => [path, readFileSync(path, 'utf8')]));
    runs.push({ program, args, options, files });
    return { output: '', error: null, ...end };
  };
}
