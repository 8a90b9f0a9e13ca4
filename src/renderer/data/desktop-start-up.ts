import './start-up.ts';
import { connectClient } from './client-connections.ts';
import { mirrorResponseToLocalTables } from './offline/mirror/mirror-response.ts';
import * as offlineRouting from './offline/offline-routing.ts';
import { syncStationIdToLocalConfig } from './session/station-id.ts';
import { runDesktopSyncAfterLogin } from './sync/desktop-sync.ts';
import { replaySyncQueue } from './sync/replay-sync-queue.ts';

// All of this works on the host's database, so a browser never loads it.
connectClient({ ...offlineRouting, mirrorResponseToLocalTables, replaySyncQueue, runDesktopSyncAfterLogin });
void syncStationIdToLocalConfig();
