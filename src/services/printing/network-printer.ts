import { connect } from 'node:net';
import type { DeviceAnswer, PrintAnswer } from '../../ipc/empresa-bridge.ts';
import { buildNetworkPrintPayload } from './escpos-payload.ts';
import type { ThermalSegment } from './thermal-segment.ts';

export async function sendNetworkPrintJob(
  job: {
    segments: readonly ThermalSegment[];
    host?: string | null;
    port?: number | string | null;
    copies?: unknown;
  },
  timeLimit = 8000,
): Promise<PrintAnswer> {
  const host = (job.host ?? '').trim();
  if (!host) return { ok: false, error: 'IP da impressora de rede nao informado.', printerName: null };
  const bytes = buildNetworkPrintPayload(job);
  if (bytes.length === 0) return { ok: false, error: 'Conteudo vazio para impressao em rede.', printerName: null };

  const port = printerPort(job.port);
  const printerName = `${host}:${port}`;
  const tooLate = `Tempo limite ao conectar com ${printerName}.`;
  return { ...(await sendOverTcp(bytes, { host, port, timeLimit, tooLate })), printerName };
}

export async function sendRawBytesNetwork(job: {
  bytes: readonly number[];
  host?: string | null;
  port?: number | string | null;
}): Promise<DeviceAnswer> {
  const host = (job.host ?? '').trim();
  if (!host) return { ok: false, error: 'IP da impressora não informado.' };
  const tooLate = 'Tempo limite ao conectar com a impressora.';
  return sendOverTcp(Buffer.from(job.bytes), { host, port: printerPort(job.port), timeLimit: 5000, tooLate });
}

/** Receipt printers listen on 9100. */
export function printerPort(port: unknown): number {
  return Math.min(Math.max(Math.trunc(Number(port) || 9100), 1), 65_535);
}

function sendOverTcp(
  bytes: Uint8Array,
  { host, port, timeLimit, tooLate }: { host: string; port: number; timeLimit: number; tooLate: string },
): Promise<DeviceAnswer> {
  return new Promise((resolve) => {
    const socket = connect({ host, port });
    socket.on('connect', () => socket.end(bytes));
    socket.on('error', () =>
      resolve({
        ok: false,
        error: `A impressora ${host}:${port} não respondeu. Veja se ela está ligada e conectada à rede.`,
      }),
    );
    socket.setTimeout(timeLimit, () => {
      resolve({ ok: false, error: tooLate });
      socket.destroy();
    });
    // Printers report their status. A report that comes after closing, or is unread by then, resets the connection and
    // can cut the print short, so the printer gets the time to close its side first.
    socket.resume();
    socket.on('finish', () => {
      resolve({ ok: true, error: null });
      setTimeout(() => socket.destroy(), timeLimit).unref();
    });
  });
}
