import { spawn } from 'node:child_process';
import { once } from 'node:events';

export interface SerialLine {
  /** Where a program opens the line as a serial port. */
  path: string;
  /** All that came over the line, as hexadecimal digits. */
  received(): string;
  send(text: string): void;
  /** Pulls the cable out. */
  cut(): void;
}

/** A Mac's `script` takes other options, and no pseudo-terminal of Windows opens as a serial port. */
export const canOpenSerialLine = process.platform === 'linux';

/** For tests: a pseudo-terminal stands in for the cable, and the test for the device at its end. */
export async function openSerialLine(): Promise<SerialLine> {
  const line = spawn('script', ['-qec', 'stty raw -echo; tty; exec sleep 600', '/dev/null'], {
    stdio: ['pipe', 'pipe', 'inherit'],
  });
  const [path] = await once(line.stdout, 'data');
  let received = '';
  line.stdout.on('data', (bytes: Buffer) => {
    received += bytes.toString('hex');
  });
  return {
    path: String(path).trim(),
    received: () => received,
    send: (text) => line.stdin.write(text, 'latin1'),
    cut: () => line.kill('SIGKILL'),
  };
}
