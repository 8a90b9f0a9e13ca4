import type { DeviceAnswer, PrintAnswer } from '../../ipc/empresa-bridge.ts';
import { buildNetworkPrintPayload } from './escpos-payload.ts';
import { sendBytesToLocalDevice } from './local-device.ts';
import { runProgram } from './run-program.ts';
import { sendBytesToSharedPrinter } from './shared-printer.ts';
import type { ThermalSegment } from './thermal-segment.ts';
import { sendBytesToUsbPrintClass } from './usb-printer.ts';

export async function sendPortPrintJob(job: {
  segments: readonly ThermalSegment[];
  portName?: string | null;
  copies?: unknown;
}): Promise<PrintAnswer> {
  const printerName = systemName(job.portName);
  if (!printerName) return { ok: false, error: 'Porta não informada.', printerName: null };
  const bytes = buildNetworkPrintPayload(job);
  if (bytes.length === 0) return { ok: false, error: 'Conteúdo vazio para impressão.', printerName: null };
  return { ...(await sendBytesToPort(bytes, printerName)), printerName };
}

export async function sendRawBytesPort(job: {
  bytes: readonly number[];
  portName?: string | null;
}): Promise<DeviceAnswer> {
  const name = systemName(job.portName);
  return name ? sendBytesToPort(Buffer.from(job.bytes), name) : { ok: false, error: 'Porta não informada.' };
}

/** The number in a USB port's name does not choose the printer. */
export function sendBytesToPort(bytes: Uint8Array, portName: string, run = runProgram): Promise<DeviceAnswer> {
  // The system lists COM1: and LPT1:, but opens them without the colon.
  const name = systemName(portName).replace(/^((?:\\\\\.\\)?(?:COM|LPT)\d+):$/, '$1');
  if (/^USB\d+$/.test(name)) return sendBytesToUsbPrintClass(bytes, run);
  const isShare = /^(\\\\(?!\.\\)|\/\/)/.test(name);
  return isShare ? sendBytesToSharedPrinter(bytes, name, run) : sendBytesToLocalDevice(bytes, name);
}

function systemName(portName: string | null | undefined): string {
  return (portName ?? '').trim().toUpperCase();
}
