import type { BrowserContext, Page } from 'playwright-core';
import { bridgeChannels } from '../../ipc/bridge.ts';
import { buildBridge } from '../../ipc/expose-bridge.ts';
import type { ChannelHandler } from './desktop-shell.ts';

declare global {
  /** Present in pages that Chromium shows for the host. Requests and answers are JSON, far faster here than records. */
  function tolvarinHost(channel: string, request: string | undefined): Promise<string | undefined>;
}

/** Gives every page that the window loads the bridge object, before the page's first script. */
export async function exposeBridge(context: BrowserContext, mainPage: Page, handlers: Map<string, ChannelHandler>) {
  await context.exposeBinding('tolvarinHost', async ({ page, frame }, channel: string, request: string | undefined) => {
    const handler = handlers.get(channel);
    if (!handler) throw new Error(`Ninguém atende o canal ${channel}.`);
    const sender = {
      isMainWindow: page === mainPage,
      isTopFrame: frame === page.mainFrame(),
      address: frame.url(),
    };
    return JSON.stringify(await handler(sender, request === undefined ? undefined : JSON.parse(request)));
  });

  const server = JSON.stringify(process.env.TOLVARIN_SERVER);
  await context.addInitScript(`
    // The TypeScript runner leaves calls to this in the functions that are sent to a page.
    globalThis.__name = (named) => named;
    if (window === top) {
      globalThis.tolvarinServer = ${server};
      globalThis.tolvarinDesktop = (${buildBridge})(${send}, ${JSON.stringify(bridgeChannels)});
    }`);
}

async function send(channel: string, argument?: unknown): Promise<unknown> {
  const answer = await tolvarinHost(channel, JSON.stringify(argument));
  return answer === undefined ? undefined : JSON.parse(answer);
}
