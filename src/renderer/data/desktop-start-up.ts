import './start-up.ts';
import { apiClient } from './api-client.ts';
import { connectClient } from './client-connections.ts';
import { getDesktopBridge } from './desktop-bridge.ts';
import { mirrorResponseToLocalTables } from './offline/mirror/mirror-response.ts';
import * as offlineRouting from './offline/offline-routing.ts';
import { keepPreparationNews } from './offline/preparo/preparation-news.ts';
import { productList, readReadModel } from './offline/read-models.ts';
import { getCompanyId } from './session/session.ts';
import { syncStationIdToLocalConfig } from './session/station-id.ts';
import {
  catchUpWithServer,
  refreshAfterLoss,
  replayWholeQueue,
  runDesktopSyncAfterLogin,
} from './sync/desktop-sync.ts';
import { withServerRecordId } from './sync/server-ids.ts';

// All of this works on the host's database, so a browser never loads it.
connectClient({
  ...offlineRouting,
  mirrorResponseToLocalTables,
  replayWholeQueue,
  catchUpWithServer,
  refreshAfterLoss,
  keepPreparationNews,
  runDesktopSyncAfterLogin,
});
apiClient.interceptors.request.use(withServerRecordId);
void syncStationIdToLocalConfig();

// Thousands of products take a second to cross the bridge: better now than at the first customer.
const bridge = getDesktopBridge();
if (bridge && getCompanyId()) void readReadModel(bridge, getCompanyId(), productList);
