import { bridgeChannels, type TolvarinBridge } from './bridge.ts';

/** Sends one request to the host and answers its result. */
export type SendToHost = (channel: string, argument?: unknown) => Promise<unknown>;

/**
 * Makes the page's bridge object. The function's own text can be run inside a page, when the channels are passed along:
 * nothing else from outside is used.
 */
export function buildBridge(send: SendToHost, channels: Record<string, string> = bridgeChannels): TolvarinBridge {
  return Object.fromEntries(
    Object.entries(channels).map(([method, channel]) => [method, (argument?: unknown) => send(channel, argument)]),
  ) as unknown as TolvarinBridge;
}
