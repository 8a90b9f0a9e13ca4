const FAILURES_TO_GO_OFFLINE = 2;
const SUCCESS_TO_COME_BACK_MS = 15_000;

export interface BackendHealth {
  isBackendOnline: boolean;
  consecutiveFailures: number;
  /** When the unbroken success of an offline server began. */
  recoveryStartedAt: number | null;
}

/** One lost check changes nothing, and a server that comes and goes counts as away until it has stayed. */
export function healthAfter(health: BackendHealth, succeeded: boolean, now: number): BackendHealth {
  const { isBackendOnline } = health;
  if (!succeeded) {
    const consecutiveFailures = health.consecutiveFailures + 1;
    const stays = isBackendOnline && consecutiveFailures < FAILURES_TO_GO_OFFLINE;
    return { isBackendOnline: stays, consecutiveFailures, recoveryStartedAt: null };
  }
  if (isBackendOnline) return reachable;

  const recoveryStartedAt = health.recoveryStartedAt ?? now;
  if (now - recoveryStartedAt >= SUCCESS_TO_COME_BACK_MS) return reachable;
  return { isBackendOnline: false, consecutiveFailures: 0, recoveryStartedAt };
}

export const reachable: BackendHealth = { isBackendOnline: true, consecutiveFailures: 0, recoveryStartedAt: null };
