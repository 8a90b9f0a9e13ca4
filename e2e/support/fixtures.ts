import { join } from 'node:path';
import { test as base, expect } from '@playwright/test';
import { createServer } from '../../server/server.ts';

export { expect };

export const interfaceFolder = join(import.meta.dirname, '..', '..', 'dist', 'renderer');

/** Each worker has a server of its own, with the demonstration business in memory. */
export const test = base.extend<object, { server: string }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
    async ({}, use) => {
      const server = createServer({ dataFolder: null, interfaceFolder });
      const address = await server.listen({ port: 0, host: 'localhost' });
      await use(address);
      await server.close();
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ server }, use) => use(`${server}/sistema/`),
});
