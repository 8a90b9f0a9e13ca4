import { once } from 'node:events';
import { type AddressInfo, createServer, type Socket } from 'node:net';

export interface RecordingPrinter {
  port: number;
  /** The bytes of each connection that has ended, as hexadecimal digits. */
  jobs: string[];
  close(): void;
}

/** For tests: a network printer that keeps what it is sent. `connected` can make it a difficult one. */
export async function startRecordingPrinter(connected?: (socket: Socket) => void, port = 0): Promise<RecordingPrinter> {
  const jobs: string[] = [];
  const sockets = new Set<Socket>();
  const server = createServer((socket) => {
    sockets.add(socket);
    let job = '';
    socket.on('data', (bytes) => {
      job += bytes.toString('hex');
    });
    socket.on('end', () => jobs.push(job));
    socket.on('error', () => {});
    connected?.(socket);
  });
  server.listen(port, '127.0.0.1');
  await once(server, 'listening');
  return {
    port: (server.address() as AddressInfo).port,
    jobs,
    close: () => {
      server.close();
      for (const socket of sockets) socket.destroy();
    },
  };
}

/** The latest job, without its commands and spaces. */
export function printedText({ jobs }: RecordingPrinter): string {
  const bytes = Buffer.from(jobs.at(-1) ?? '', 'hex').toString('latin1');
  return bytes.replace(/[^!-~]+/g, ' ');
}
