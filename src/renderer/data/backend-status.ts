import { useSyncExternalStore } from 'react';
import { type BackendHealth, healthAfter, reachable } from './backend-health.ts';
import { getDesktopBridge } from './desktop-bridge.ts';
import { getApiBaseUrl } from './server-address.ts';
import { noteServerTime } from './server-clock.ts';

const CHECK_INTERVAL_MS = 5000;
const CHECK_TIME_LIMIT_MS = 3000;
const RENEWAL_PAUSE_MS = 30_000;

/** Whether the desktop edition reaches the server. In a browser nothing watches it. */
export interface BackendStatus {
  isDesktopApp: boolean;
  isBackendOnline: boolean;
  /** In milliseconds; null before the first check has ended. */
  lastCheckedAt: number | null;
}

let status: BackendStatus = {
  isDesktopApp: getDesktopBridge() !== undefined,
  isBackendOnline: hasNetwork(),
  lastCheckedAt: null,
};
let health: BackendHealth = { ...reachable, isBackendOnline: status.isBackendOnline };
let started = false;
let connectionsRenewedAt = 0;
const listeners = new Set<() => void>();

export function useBackendStatus(): BackendStatus {
  return useSyncExternalStore(subscribeBackendStatus, getBackendStatus);
}

export function getBackendStatus(): BackendStatus {
  return status;
}

/** Whether the latest check was answered: a server that comes back counts as away for a while. */
export function isBackendAnswering(): boolean {
  return health.isBackendOnline || health.recoveryStartedAt !== null;
}

export function subscribeBackendStatus(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Watches the server until the page closes. */
export function startBackendMonitor(): void {
  if (started || !getDesktopBridge()) return;
  started = true;
  health = { ...health, isBackendOnline: hasNetwork() };
  updateBackendStatus({ isDesktopApp: true, isBackendOnline: health.isBackendOnline });
  window.addEventListener('online', checkBackendHealth);
  window.addEventListener('offline', () => recordHealthResult(false));
  setInterval(checkBackendHealth, CHECK_INTERVAL_MS);
  void isBackendReached();
}

/** Asks again where the first check gets no answer: two of them are what takes a server for away. */
export async function isBackendReached(): Promise<boolean> {
  return (await checkBackendHealth()) || (await checkBackendHealth());
}

/** True when the server answered this check, whatever the status makes of it. */
export async function checkBackendHealth(): Promise<boolean> {
  if (!getDesktopBridge()) return false;
  const hasAnswered = hasNetwork() && (await answersHealth());
  recordHealthResult(hasAnswered);
  return hasAnswered;
}

export function recordHealthResult(succeeded: boolean): void {
  takeHealth(healthAfter(health, succeeded, Date.now()));
}

/** For a login that the server has just answered. */
export function markBackendOnline(): void {
  takeHealth(reachable);
}

export function hasNetwork(): boolean {
  return globalThis.navigator?.onLine ?? true;
}

async function answersHealth(): Promise<boolean> {
  try {
    const { ok, headers } = await askHealth();
    noteServerTime(headers.get('date'));
    return ok;
  } catch {
    if (!status.isBackendOnline) void freeHeldConnections();
    return false;
  }
}

/**
 * A request that the server never answers gives its connection back when it is given up, but the question that a browser asks
 * before it (CORS) does not. Six of these hold all connections to the server, and every request would wait behind them for good.
 * With credentials a request has connections of its own: when only that one is answered, the others are in the way. A server that
 * was just slow answers both, and may be about to answer a sale, which a renewal would cut off.
 */
async function freeHeldConnections(): Promise<void> {
  if (Date.now() - connectionsRenewedAt < RENEWAL_PAUSE_MS) return;
  const isAnswered = (how?: RequestInit) =>
    askHealth(how).then(
      () => true,
      () => false,
    );
  const apart = isAnswered({ mode: 'no-cors', credentials: 'include' });
  if ((await isAnswered()) || !(await apart) || status.isBackendOnline) return;
  connectionsRenewedAt = Date.now();
  await getDesktopBridge()?.renewConnections();
}

function askHealth(how: RequestInit = {}): Promise<Response> {
  return fetch(`${getApiBaseUrl()}health`, {
    cache: 'no-store',
    signal: AbortSignal.timeout(CHECK_TIME_LIMIT_MS),
    ...how,
  });
}

function takeHealth(next: BackendHealth): void {
  health = next;
  updateBackendStatus({ isDesktopApp: true, isBackendOnline: next.isBackendOnline, lastCheckedAt: Date.now() });
}

function updateBackendStatus(patch: Partial<BackendStatus>): void {
  const before = status;
  status = { ...status, ...patch };
  const changed =
    status.isDesktopApp !== before.isDesktopApp ||
    status.isBackendOnline !== before.isBackendOnline ||
    (status.lastCheckedAt === null) !== (before.lastCheckedAt === null);
  if (changed) for (const listener of listeners) listener();
}
