import { join } from 'node:path';
import { createDemoServer } from '../demo-server.ts';
import { watchUnknownCalls } from './faults.ts';
import { test as base } from './fixtures.ts';

export interface StoppableServer {
  address: string;
  stop(): Promise<void>;
  /** At the same address, with the data that it had. */
  restart(): Promise<void>;
  /** The next POST to such a path is carried out and never answered. Resolves when it has been carried out. */
  holdAnswer(path: RegExp): Promise<void>;
  /** POSTs to such a path are carried out, and their connection breaks before the answer. Null ends that. */
  loseAnswers(path: RegExp | null): void;
}

/** The test has a server of its own, which can go away and come back. */
export const test = base.extend<{ ownServer: StoppableServer }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
  ownServer: async ({}, use, { outputDir }) => {
    const dataFolder = join(outputDir, 'dados');
    let held: { path: RegExp; taken(): void } | null = null;
    let lost: RegExp | null = null;
    const newServer = () => {
      const server = watchUnknownCalls(createDemoServer({ dataFolder }));
      return server.addHook('onSend', ({ method, url, socket }, _reply, _payload, send) => {
        if (method === 'POST' && held?.path.test(url)) {
          held.taken();
          held = null;
        } else if (method === 'POST' && lost?.test(url)) socket.destroy();
        else send();
      });
    };

    let server = newServer();
    const address = await server.listen({ port: 0, host: 'localhost' });
    await use({
      address,
      stop: () => server.close(),
      restart: async () => {
        server = newServer();
        await server.listen({ port: Number(new URL(address).port), host: 'localhost' });
      },
      holdAnswer: (path) =>
        new Promise((taken) => {
          held = { path, taken };
        }),
      loseAnswers: (path) => {
        lost = path;
      },
    });
    await server.close();
  },
});
