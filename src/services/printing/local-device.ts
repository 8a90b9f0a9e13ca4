import { constants } from 'node:fs';
import { type FileHandle, open } from 'node:fs/promises';
import type { DeviceAnswer } from '../../ipc/empresa-bridge.ts';

const DEVICES = '\\\\.\\';

/** Writes to a serial or parallel port, with the line settings that the system holds for it. */
export async function sendBytesToLocalDevice(bytes: Uint8Array, name: string): Promise<DeviceAnswer> {
  const device = name.startsWith(DEVICES) ? name.slice(DEVICES.length) : name;
  // With more than a name, the path would lead to a file.
  if (!/^(PIPE\\)?[^\\/]+$/.test(device)) return { ok: false, error: `Erro ao abrir ${name}: não é uma porta.` };
  let port: FileHandle;
  try {
    port = await open(DEVICES + device, constants.O_WRONLY);
  } catch (error) {
    return { ok: false, error: `Erro ao abrir ${name}: ${whyClosed(error as NodeJS.ErrnoException)}` };
  }
  try {
    await port.writeFile(bytes).finally(() => port.close());
    return { ok: true, error: null };
  } catch {
    return { ok: false, error: `A impressora da porta ${name} não respondeu.` };
  }
}

/** Windows denies access to a port that another program holds. */
function whyClosed({ code = '' }: NodeJS.ErrnoException): string {
  const isHeld = ['EBUSY', 'EACCES', 'EPERM'].includes(code);
  return isHeld ? 'a porta está em uso por outro programa.' : 'nenhuma impressora respondeu nesta porta.';
}
