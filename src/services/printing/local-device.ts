import { constants } from 'node:fs';
import { type FileHandle, open } from 'node:fs/promises';
import type { DeviceAnswer } from '../../ipc/empresa-bridge.ts';

const DEVICES = '\\\\.\\';

/** Writes to a serial or parallel port, with the line settings that the system holds for it. */
export async function sendBytesToLocalDevice(bytes: Uint8Array, name: string): Promise<DeviceAnswer> {
  const device = name.startsWith(DEVICES) ? name.slice(DEVICES.length) : name;
  let port: FileHandle;
  try {
    // With more than a name, the path would lead to a file.
    if (!/^(PIPE\\)?[^\\/]+$/.test(device)) throw new Error('não é uma porta.');
    port = await open(DEVICES + device, constants.O_WRONLY);
  } catch (error) {
    return { ok: false, error: `Erro ao abrir ${name}: ${(error as Error).message}` };
  }
  try {
    await port.writeFile(bytes).finally(() => port.close());
    return { ok: true, error: null };
  } catch (error) {
    return { ok: false, error: (error as Error).message };
  }
}
