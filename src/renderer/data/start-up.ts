import { connectClient } from './client-connections.ts';
import { mirrorResponseToLocalTables } from './offline/mirror/mirror-response.ts';
import * as offlineRouting from './offline/offline-routing.ts';
import { queryClient } from './query-client.ts';
import { expireSession, logout } from './session/logout.ts';
import { syncStationIdToLocalConfig } from './session/station-id.ts';
import { runDesktopSyncAfterLogin } from './sync/desktop-sync.ts';
import { replaySyncQueue } from './sync/replay-sync-queue.ts';

connectClient({
  logout,
  expireSession,
  ...offlineRouting,
  mirrorResponseToLocalTables,
  replaySyncQueue,
  runDesktopSyncAfterLogin,
});
void syncStationIdToLocalConfig();

// Another window logged in or out; what this one has read belongs to the login before.
window.addEventListener('storage', ({ key }) => {
  if (key === 'token') queryClient.clear();
});
