import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { pdfPageSizes } from '../../../testing/browser/pdf-page-sizes.ts';
import { startRecordingPrinter } from '../../../testing/recording-printer.ts';
import type { PrintRequest } from '../../ipc/empresa-bridge.ts';
import { ChromiumHiddenPages } from '../../main/shell/chromium-hidden-pages.ts';
import type { DesktopShell, HiddenPage } from '../../main/shell/desktop-shell.ts';
import { requireChromium } from '../../main/shell/find-chromium.ts';
import { printSilently } from './print-silently.ts';

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-print-'));
const ports = mkdtempSync(join(tmpdir(), 'tolvarin-ports-'));
const hiddenPages = new ChromiumHiddenPages(requireChromium(), folder);
const print = vi.fn<HiddenPage['print']>();
const close = vi.fn();
const shell = {
  listPrinters: async () => ['PDF', 'Balcão '],
  openHiddenPage: async () => {
    const page = await hiddenPages.open();
    print.mockImplementation((job) => page.print(job));
    close.mockImplementation(() => page.close());
    return { ...page, print, close };
  },
} as Partial<DesktopShell> as DesktopShell;

afterEach(() => vi.clearAllMocks());
afterAll(async () => {
  await hiddenPages.close();
  for (const used of [folder, ports]) rmSync(used, { recursive: true });
});

test('a receipt for a network printer arrives there as text', async () => {
  const printer = await startRecordingPrinter();
  const html = '<body><div class="center">Padaria São João</div></body>';
  const address = { modoConexao: 'rede', host: '127.0.0.1', porta: printer.port } as const;
  expect(await printSilently(shell, { html, ...address, larguraPapelMm: 58 })).toMatchObject({ ok: true });
  await expect.poll(() => Buffer.from(printer.jobs[0] ?? '', 'hex').toString()).toContain('Padaria Sao Joao\r\n');
  expect(close).toHaveBeenCalledOnce();
  printer.close();
});

test.skipIf(process.platform === 'win32')('a printer at a port prints every copy asked for', async () => {
  const home = process.cwd();
  // Outside Windows a device path is a file's name like any other.
  process.chdir(ports);
  try {
    writeFileSync('\\\\.\\COM3', '');
    const request = { html: '<body><div>Recibo</div></body>', modoConexao: 'porta', portaDispositivo: 'COM3' } as const;
    expect(await printSilently(shell, { ...request, copies: 2 })).toMatchObject({ ok: true });
    expect(readFileSync('\\\\.\\COM3', 'latin1').match(/Recibo/g)).toHaveLength(2);
  } finally {
    process.chdir(home);
  }
});

test('a Windows printer gets the page itself, found by its name in any case', async () => {
  const request = {
    html: '<p>Recibo</p>',
    printerName: ' balcão',
    copies: 30,
    pageSizeMm: { width: 210, height: 297 },
  };
  expect(await printSilently(shell, request)).toEqual({ ok: true, error: null, printerName: 'Balcão ' });
  expect(print).toHaveBeenCalledWith({
    printerName: 'Balcão ',
    copies: 20,
    pageSize: { width: 210_000, height: 297_000 },
  });
  expect(readdirSync(folder)).toHaveLength(20);
  expect(close).toHaveBeenCalledOnce();
});

test.each<[Partial<PrintRequest>, string]>([
  [{ printerName: ' ' }, 'Nenhuma impressora do sistema foi configurada para este tipo de documento.'],
  [{ printerName: 'Cozinha ' }, 'A impressora "Cozinha " nao foi encontrada no Windows.'],
])('%o prints nothing', async (address, error) => {
  const request = { html: '', modoConexao: 'rede', host: ' ', ...address } as const;
  expect(await printSilently(shell, request)).toEqual({ ok: false, error, printerName: null });
  expect(close).toHaveBeenCalledOnce();
});

test('the printer’s own page size and one copy hold when the request names none', async () => {
  await printSilently(shell, { html: '', printerName: 'PDF', copies: 0, pageSizeMm: { width: 0, height: 297 } });
  expect(print).toHaveBeenCalledWith({ printerName: 'PDF', copies: 1, pageSize: undefined });
});

test('a long roll receipt asks for its strip of paper, and is not shrunk by a driver that keeps to its own', async () => {
  const html = `<style>@page { margin: 0 }</style>
    <style id="roll-paper" data-width="80" data-height="700">@page { size: 80mm 700mm }</style>
    <body style="margin: 0"><div style="height: 690mm">Recibo</div></body>`;
  const driversPaper = { width: 80_000, height: 297_000 };
  const openHiddenPage = async (): Promise<HiddenPage> => {
    const page = await hiddenPages.open();
    return { ...page, print: print.mockImplementation((job) => page.print({ ...job, pageSize: driversPaper })) };
  };
  await printSilently({ ...shell, openHiddenPage }, { html, printerName: 'PDF' });

  expect(print).toHaveBeenCalledWith({ printerName: 'PDF', copies: 1, pageSize: { width: 80_000, height: 700_000 } });
  const printed = readFileSync(join(folder, readdirSync(folder).sort().at(-1) ?? ''));
  expect(pdfPageSizes(printed)).toEqual(['80x297', '80x297', '80x297']);
});
