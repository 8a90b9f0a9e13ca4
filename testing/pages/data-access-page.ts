import '../../src/renderer/data/desktop-start-up.ts';

export { apiClient } from '../../src/renderer/data/api-client.ts';
export { checkBackendHealth } from '../../src/renderer/data/backend-status.ts';
export { connectClient } from '../../src/renderer/data/client-connections.ts';
export { isNetworkFailure } from '../../src/renderer/data/network-failure.ts';
export { isOfflineMode } from '../../src/renderer/data/offline-mode.ts';
export { queryClient } from '../../src/renderer/data/query-client.ts';
export { excluirConta } from '../../src/renderer/data/session/account.ts';
export { selecionarEmpresa } from '../../src/renderer/data/session/company-choice.ts';
export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';
export { logout } from '../../src/renderer/data/session/logout.ts';
export { reconnectWithStoredCredentials } from '../../src/renderer/data/session/reconnect.ts';
export { getCompanyId, isLoggedIn, isOfflineSession } from '../../src/renderer/data/session/session.ts';
export { runDesktopSync } from '../../src/renderer/data/sync/desktop-sync.ts';
