import { test as base, expect } from '@playwright/test';
import { buildFolder } from '../../scripts/build-folder.ts';
import { createDemoServer } from '../demo-server.ts';
import { takeFaults, watchPageErrors, watchUnknownCalls } from './faults.ts';

export { expect };

export const interfaceFolder = buildFolder('renderer');

/**
 * Each test has a server of its own, with a copy of the demonstration and its register closed. It fails on an uncaught error in
 * a page and on a call that the server doesn't know.
 */
export const test = base.extend<{ server: string; withoutFaults: undefined }>({
  withoutFaults: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
    async ({}, use) => {
      await use(undefined);
      expect(takeFaults()).toEqual([]);
    },
    { auto: true },
  ],
  context: async ({ context }, use) => {
    watchPageErrors(context);
    await use(context);
  },
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
  server: async ({}, use) => {
    const server = watchUnknownCalls(createDemoServer({ interfaceFolder }));
    await use(await server.listen({ port: 0, host: 'localhost' }));
    server.server.closeAllConnections();
    await server.close();
  },
  baseURL: async ({ server }, use) => use(`${server}/sistema/`),
});
