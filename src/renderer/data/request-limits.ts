import { type AxiosAdapter, AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { getBackendStatus, isBackendAnswering, subscribeBackendStatus } from './backend-status.ts';
import { getDesktopBridge } from './desktop-bridge.ts';

const LONGEST_REQUEST_MS = 60_000;

/** The tax authority takes its time, and so does a picture on a slow line. */
const LONGEST_SLOW_REQUEST_MS = 300_000;

/** How long a request without a limit of its own waits for its answer. */
export function timeLimitOf({ url = '', data }: Pick<InternalAxiosRequestConfig, 'url' | 'data'>): number {
  const isSlow = data instanceof FormData || /(^|\/)fiscal\//.test(url);
  return isSlow ? LONGEST_SLOW_REQUEST_MS : LONGEST_REQUEST_MS;
}

/**
 * How long the desktop edition asks the server for articles and customers that it has itself: it takes some seconds to notice that its
 * line is down, and the cashier goes on.
 */
export function stationPatienceMs(): number | undefined {
  return getDesktopBridge() && 2000;
}

/** How long the desktop edition asks the server for a login before it goes on with the one that its host keeps. */
export function loginPatienceMs(): number | undefined {
  return getDesktopBridge() && 10_000;
}

/** A server that was only slow may still carry a write out, and would get it a second time from the station's queue. */
const LATE_ANSWER_MS = 20_000;

/**
 * When the monitor finds the server gone, the request ends as one without an answer: a dead line itself never says so. A read
 * ends at once, a write when no late answer comes either. Nobody waits for the writes of the replay: they keep their own limit.
 */
export function givingUpOffline(send: AxiosAdapter): AxiosAdapter {
  return async (request) => {
    const isRead = request.method === 'get';
    if (!isRead && request.headers.has('x-bypass-offline')) return send(request);

    const givenUp = new AbortController();
    let lastWait: ReturnType<typeof setTimeout> | undefined;
    function giveUp() {
      if (isRead) givenUp.abort();
      else lastWait ??= setTimeout(() => givenUp.abort(), LATE_ANSWER_MS);
    }
    // No later check would find the server gone: it is known by now.
    if (!isBackendAnswering()) giveUp();
    const stopWatching = subscribeBackendStatus(() => {
      if (!getBackendStatus().isBackendOnline) giveUp();
    });
    const callers = request.signal as AbortSignal | undefined;
    const signal = callers ? AbortSignal.any([callers, givenUp.signal]) : givenUp.signal;
    try {
      return Object.assign(await send({ ...request, signal }), { config: request });
    } catch (failure) {
      if (givenUp.signal.aborted) throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, request);
      throw failure;
    } finally {
      stopWatching();
      clearTimeout(lastWait);
    }
  };
}
