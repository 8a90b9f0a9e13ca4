import { afterEach, expect, test } from 'vitest';
import { type RecordingPrinter, startRecordingPrinter } from '../../../testing/recording-printer.ts';
import { openCashDrawer } from './cash-drawer.ts';
import { printerPort, sendNetworkPrintJob, sendRawBytesNetwork } from './network-printer.ts';
import type { ThermalSegment } from './thermal-segment.ts';

const segments: ThermalSegment[] = [{ t: 'l', v: 'OK' }];
const oneCopy = '1b401b33221d21001b61001b45004f4b0d0a1b33221d21001b45001b61001b64041d5601';

let printer: RecordingPrinter | undefined;
afterEach(() => printer?.close());

test('all copies reach the printer in one connection', async () => {
  printer = await startRecordingPrinter();
  const { port } = printer;
  expect(await sendNetworkPrintJob({ segments, host: ' 127.0.0.1 ', port: String(port), copies: 2 })).toEqual({
    ok: true,
    error: null,
    printerName: `127.0.0.1:${port}`,
  });
  await expect.poll(() => printer?.jobs).toEqual([oneCopy + oneCopy]);
});

test('a printer that reports its status while it is still reading gets the whole print', async () => {
  printer = await startRecordingPrinter((socket) => {
    socket.pause();
    const reports = setInterval(() => socket.write('\x14\x00\x00\x0F'), 20);
    socket.on('close', () => clearInterval(reports));
    setTimeout(() => socket.resume(), 200);
  });
  const bytes = new Array(300_000).fill(0x41);
  expect(await sendRawBytesNetwork({ bytes, host: '127.0.0.1', port: printer.port })).toEqual({
    ok: true,
    error: null,
  });
  await expect.poll(() => printer?.jobs[0]?.length).toBe(600_000);
});

test('a print that does not get through says why', async () => {
  printer = await startRecordingPrinter((socket) => socket.pause());
  const { port } = printer;
  const longReceipt: ThermalSegment[] = [{ t: 'l', v: 'A'.repeat(20_000_000) }];
  const printerName = `127.0.0.1:${port}`;
  expect(await sendNetworkPrintJob({ segments: longReceipt, host: '127.0.0.1', port }, 100)).toEqual({
    ok: false,
    error: `Tempo limite ao conectar com ${printerName}.`,
    printerName,
  });

  printer.close();
  const refused = { ok: false, error: expect.stringContaining(`A impressora localhost:${port} não respondeu.`) };
  expect(await sendNetworkPrintJob({ segments, host: 'localhost', port })).toMatchObject(refused);
  expect(await sendNetworkPrintJob({ segments, host: ' ', port })).toEqual({
    ok: false,
    error: 'IP da impressora de rede nao informado.',
    printerName: null,
  });
  expect(await sendNetworkPrintJob({ segments: [], host: '127.0.0.1', port })).toMatchObject({
    error: 'Conteudo vazio para impressao em rede.',
  });
});

test('the cash drawer opens with its pulse alone', async () => {
  printer = await startRecordingPrinter();
  const address = { modoConexao: 'rede', porta: printer.port, printerName: 'Balcão' } as const;
  expect(await openCashDrawer({ ...address, host: '127.0.0.1' })).toEqual({ ok: true, error: null });
  await expect.poll(() => printer?.jobs).toEqual(['1b700019fa']);
  expect(await openCashDrawer(address)).toEqual({ ok: false, error: 'IP da impressora de rede não configurado.' });
});

test.each([
  [undefined, 9100],
  [0, 9100],
  ['abc', 9100],
  ['9101', 9101],
  [70_000, 65_535],
  [-1, 1],
])('port %s is %d', (given, port) => {
  expect(printerPort(given)).toBe(port);
});
