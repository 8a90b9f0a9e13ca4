import { setTimeout as pause } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { canOpenSerialLine, openSerialLine, type SerialLine } from '../../../testing/serial-line.ts';
import { Scale } from './scale.ts';

let line: SerialLine;
let scale: Scale;

beforeEach(async ({ skip }) => {
  skip(!canOpenSerialLine);
  line = await openSerialLine();
  scale = new Scale();
  expect(await scale.conectarBalanca(line.path)).toEqual({ ok: true });
});

afterEach(async () => {
  vi.restoreAllMocks();
  await scale.desconectarBalanca();
  line.cut();
});

// On a busy machine the answer can come too late.
test('a product is weighed when asked for, though its frame comes in pieces', { retry: 2 }, async () => {
  const weight = scale.lerPesoAtual();
  await expect.poll(line.received).toBe('05');
  line.send('\x02P 00');
  await pause(50);
  line.send('750\x03');
  expect(await weight).toEqual({ ok: true, weight: 0.75, stable: true, portName: line.path });
  expect(scale.statusBalanca()).toMatchObject({
    connected: true,
    rawLastLine: 'P 00750',
    rawLog: [{ ts: expect.stringMatching(/^\d\d:\d\d:\d\d$/), raw: 'P 00750', parsed: '0.750 kg (estável)' }],
  });
});

test('a weight is sold only while it is fresh, and never one that the scale took back', async () => {
  await receive('US,GS,+ 0.500 kg\r\n');
  expect(await scale.lerPesoAtual()).toMatchObject({ ok: true, weight: 0.5, stable: false });

  const now = performance.now();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(now + 6000);
  const noWeight = { ok: false, weight: null, stable: false, error: 'Sem leitura de peso disponível.' };
  expect(await scale.lerPesoAtual()).toMatchObject(noWeight);
  clock.mockRestore();

  await receive('P 00500\rNNNNN\r');
  expect(scale.statusBalanca().weight).toBeNull();
  await receive('P 00000\r');
  expect(await scale.lerPesoAtual()).toMatchObject(noWeight);
});

test('the log keeps the last 50 frames until it is cleared', async () => {
  await receive(Array.from({ length: 51 }, (_, grams) => `P ${grams + 1}\r`).join(''));
  await expect.poll(() => scale.statusBalanca().rawLastLine).toBe('P 51');
  const { rawLog } = scale.statusBalanca();
  expect([rawLog.length, rawLog[0]?.raw]).toEqual([50, 'P 2']);
  scale.limparLogBalanca();
  expect(scale.statusBalanca()).toMatchObject({ rawLog: [], rawLastLine: '' });
});

test('a scale whose cable is pulled out has no weight until it is connected again', async () => {
  await receive('P 00500\r');
  line.cut();
  await expect.poll(() => scale.statusBalanca().connected).toBe(false);
  expect(scale.statusBalanca()).toMatchObject({ portName: line.path, weight: null });
  expect(await scale.lerPesoAtual()).toMatchObject({ ok: false, error: 'Balança não conectada.' });

  line = await openSerialLine();
  expect(await scale.conectarBalanca(line.path)).toEqual({ ok: true });
  await receive('P 00250\r');
  expect(scale.statusBalanca()).toMatchObject({ connected: true, weight: 0.25 });
});

test('the same port can be connected again and again, and an empty one leaves the scale', async () => {
  const connecting = [scale.conectarBalanca(line.path), scale.conectarBalanca(line.path)];
  expect(await Promise.all(connecting)).toEqual([{ ok: true }, { ok: true }]);
  expect(await scale.conectarBalanca('')).toEqual({ ok: true });
  expect(scale.statusBalanca()).toMatchObject({ connected: false, portName: null });
  expect(await scale.conectarBalanca('/dev/sem-porta')).toEqual({
    ok: false,
    error: expect.stringMatching(/^Não foi possível abrir \/dev\/sem-porta: ./),
  });
  expect(scale.statusBalanca().portName).toBeNull();
});

test('without the serial module the host says so and runs on', async () => {
  const without = new Scale(() => Promise.reject(new Error('Cannot find module')));
  expect(await without.listarPortasSerial()).toEqual({
    ok: false,
    ports: [],
    error: 'Modulo serialport nao instalado.',
  });
  expect(await without.conectarBalanca('COM1')).toEqual({
    ok: false,
    error: 'Modulo serialport nao instalado. Execute: npm install serialport',
  });
});

/** Sends frames and waits until the last of them has been read. */
async function receive(frames: string): Promise<void> {
  const last = frames
    .trim()
    .split(/\s*[\r\n]+/)
    .at(-1);
  line.send(frames);
  await expect.poll(() => scale.statusBalanca().rawLastLine).toBe(last);
}
