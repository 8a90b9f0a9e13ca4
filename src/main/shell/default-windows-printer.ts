import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

/** The registry holds it as "name,driver,port". */
const SCRIPT = `[Console]::OutputEncoding = [Text.Encoding]::UTF8
(Get-ItemProperty 'HKCU:\\Software\\Microsoft\\Windows NT\\CurrentVersion\\Windows').Device`;

export async function readDefaultWindowsPrinter(): Promise<string | null> {
  try {
    const args = ['-NoProfile', '-NonInteractive', '-Command', SCRIPT];
    const { stdout } = await promisify(execFile)('powershell.exe', args, { timeout: 10_000, windowsHide: true });
    return stdout.trim().split(',')[0] || null;
  } catch {
    return null;
  }
}
