import { createServer } from '../../server/server.ts';
import { test as base } from './fixtures.ts';

export interface StoppableServer {
  address: string;
  stop(): Promise<void>;
  /** At the same address, with the demonstration business as it was in the beginning. */
  restart(): Promise<void>;
}

/** The test has a server of its own, which can go away and come back. */
export const test = base.extend<{ ownServer: StoppableServer }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
  ownServer: async ({}, use) => {
    let server = createServer({ dataFolder: null });
    const address = await server.listen({ port: 0, host: 'localhost' });
    await use({
      address,
      stop: () => server.close(),
      restart: async () => {
        server = createServer({ dataFolder: null });
        await server.listen({ port: Number(new URL(address).port), host: 'localhost' });
      },
    });
    await server.close();
  },
});
