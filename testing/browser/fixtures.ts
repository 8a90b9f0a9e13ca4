import { test as base, expect } from '@playwright/test';
import { buildFolder } from '../../scripts/build-folder.ts';
import { createServer } from '../../server/server.ts';

export { expect };

export const interfaceFolder = buildFolder('renderer');

/** Each test has a server of its own, with the demonstration business in memory and its register closed. */
export const test = base.extend<{ server: string }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
  server: async ({}, use) => {
    const server = createServer({ dataFolder: null, interfaceFolder });
    await use(await server.listen({ port: 0, host: 'localhost' }));
    server.server.closeAllConnections();
    await server.close();
  },
  baseURL: async ({ server }, use) => use(`${server}/sistema/`),
});
