import { setTimeout as pause } from 'node:timers/promises';
import { promisify } from 'node:util';
import type { SerialPort } from 'serialport';
import type { ScaleLogEntry, ScaleStatus, SerialPortEntry, WeightAnswer } from '../../ipc/empresa-bridge.ts';
import { parseFilizola, type ScaleReading } from './parse-filizola.ts';

const LINE = {
  dataBits: 8,
  parity: 'none',
  stopBits: 1,
  rtscts: false,
  xon: false,
  xoff: false,
  xany: false,
} as const;
const ENQUIRY = Buffer.of(0x05);
/** Time the scale has to answer. */
const ANSWER_TIME = 800;
/** A weight received longer ago than this, when a read begins, may be another product's. */
const WEIGHT_LIFETIME = 5000;
const LOG_LENGTH = 50;
/** Far above any frame: a line at the wrong speed may never send a terminator. */
const LONGEST_FRAME = 1000;
const NOT_INSTALLED = 'Modulo serialport nao instalado.';

const clock = new Intl.DateTimeFormat('pt-BR', { timeStyle: 'medium', hourCycle: 'h23' });

/** The machine's one scale, on a serial port. */
export class Scale {
  readonly #load: () => Promise<typeof SerialPort>;
  #serialPort: Promise<typeof SerialPort | null> | null = null;
  /** Connecting and disconnecting take turns: a port that is still closing refuses to open. */
  #turn: Promise<unknown> = Promise.resolve();
  #port: SerialPort | null = null;
  #portName: string | null = null;
  #connected = false;
  #reading: (ScaleReading & { receivedAt: number }) | null = null;
  #unfinishedFrame = '';
  #rawLastLine = '';
  #rawLog: ScaleLogEntry[] = [];
  #mode = 'poll';

  constructor(load = async () => (await import('serialport')).SerialPort) {
    this.#load = load;
  }

  async listarPortasSerial(): Promise<{ ok: boolean; ports: SerialPortEntry[]; error?: string }> {
    const serialPort = await this.#findSerialPort();
    if (!serialPort) return { ok: false, ports: [], error: NOT_INSTALLED };
    try {
      return { ok: true, ports: (await serialPort.list()).map(portEntry) };
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException;
      // On Linux the module asks udevadm, and a system without that program names no ports.
      if (code === 'ENOENT') return { ok: true, ports: [] };
      return { ok: false, ports: [], error: message || 'Erro ao listar portas.' };
    }
  }

  /** Leaves the current connection first; without a port that is all. */
  conectarBalanca(
    path: string | null,
    options: { baudRate?: number; mode?: string } = {},
  ): Promise<{ ok: boolean; error?: string }> {
    return this.#inTurn(async () => {
      await this.#release();
      if (!path) {
        this.#portName = null;
        return { ok: true };
      }
      const serialPort = await this.#findSerialPort();
      if (!serialPort) return { ok: false, error: `${NOT_INSTALLED} Execute: npm install serialport` };

      this.#mode = options.mode ?? 'poll';
      this.#portName = path;
      try {
        const port = new serialPort({ ...LINE, path, baudRate: options.baudRate ?? 2400, autoOpen: false });
        await promisify(port.open.bind(port))();
        this.#hold(port);
        return { ok: true };
      } catch (error) {
        this.#portName = null;
        return { ok: false, error: `Não foi possível abrir ${path}: ${(error as Error).message}` };
      }
    });
  }

  desconectarBalanca(): Promise<{ ok: true }> {
    return this.#inTurn(async () => {
      await this.#release();
      this.#portName = null;
      return { ok: true };
    });
  }

  async lerPesoAtual(): Promise<WeightAnswer> {
    const began = performance.now();
    if (!this.#port || !this.#isConnected()) return this.#noWeight('Balança não conectada.');
    // A failed write also reaches the port's error listener.
    this.#port.write(ENQUIRY, () => {});
    await pause(ANSWER_TIME);

    const reading = this.#reading;
    if (!reading?.weight || reading.receivedAt < began - WEIGHT_LIFETIME) {
      return this.#noWeight('Sem leitura de peso disponível.');
    }
    return { ok: true, weight: reading.weight, stable: reading.stable, portName: this.#portName };
  }

  statusBalanca(): ScaleStatus {
    const connected = this.#isConnected();
    // A port that lost its cable stops being open a moment before it tells so.
    const reading = connected ? this.#reading : null;
    return {
      connected,
      portName: this.#portName,
      weight: reading?.weight ?? null,
      stable: reading?.stable ?? false,
      rawLastLine: this.#rawLastLine,
      rawLog: [...this.#rawLog],
      mode: this.#mode,
    };
  }

  limparLogBalanca(): { ok: true } {
    this.#rawLog = [];
    this.#rawLastLine = '';
    return { ok: true };
  }

  /** The host runs on without a scale where the module is missing or doesn't load. */
  #findSerialPort(): Promise<typeof SerialPort | null> {
    this.#serialPort ??= this.#load().catch(() => null);
    return this.#serialPort;
  }

  #inTurn<Answer>(operation: () => Promise<Answer>): Promise<Answer> {
    const answer = this.#turn.then(operation);
    this.#turn = answer.catch(() => {});
    return answer;
  }

  async #release(): Promise<void> {
    const port = this.#port;
    this.#port = null;
    this.#drop();
    this.#unfinishedFrame = '';
    if (port) await promisify(port.close.bind(port))().catch(() => {});
  }

  #hold(port: SerialPort): void {
    this.#port = port;
    this.#connected = true;
    port.on('data', (chunk: Buffer) => {
      if (port === this.#port) this.#receive(chunk);
    });
    const dropThis = () => {
      if (port === this.#port) this.#drop();
    };
    port.on('error', dropThis);
    port.on('close', dropThis);
  }

  #drop(): void {
    this.#connected = false;
    this.#reading = null;
  }

  #isConnected(): boolean {
    return this.#connected && this.#port?.isOpen === true;
  }

  #receive(chunk: Buffer): void {
    // biome-ignore lint/suspicious/noControlCharactersInRegex: ETX ends a frame too.
    const frames = (this.#unfinishedFrame + chunk.toString('latin1')).split(/[\r\n\x03]/);
    this.#unfinishedFrame = (frames.pop() ?? '').slice(-LONGEST_FRAME);
    for (const frame of frames) this.#record(cleaned(frame));
  }

  #record(frame: string): void {
    if (frame === '') return;
    const reading = parseFilizola(frame);
    this.#reading = reading && { ...reading, receivedAt: performance.now() };
    this.#rawLastLine = frame;
    this.#rawLog.push({ ts: clock.format(new Date()), raw: frame, parsed: reading && described(reading) });
    if (this.#rawLog.length > LOG_LENGTH) this.#rawLog.shift();
  }

  #noWeight(error: string): WeightAnswer {
    return { ok: false, weight: null, stable: false, portName: this.#portName, error };
  }
}

function portEntry(port: Awaited<ReturnType<typeof SerialPort.list>>[number]): SerialPortEntry {
  // Only Windows has friendly names, so the module's type leaves them out.
  const { friendlyName } = port as { friendlyName?: string };
  return { path: port.path, description: friendlyName || port.pnpId || port.manufacturer || port.path };
}

function cleaned(frame: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: scales mark a frame's parts with them.
  return frame.trim().replace(/[\x00-\x08\x0B\x0C\x0E-\x1F\x7F]/g, '');
}

function described({ weight, stable }: ScaleReading): string {
  return `${weight.toFixed(3)} kg ${stable ? '(estável)' : '(instável)'}`;
}
