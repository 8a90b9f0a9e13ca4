import '../src/renderer/data/start-up.ts';
import '../src/renderer/printing/register-auto-printing.ts';

/** What the tests of the tickets use inside a page. */
export { listarItensPreparo } from '../src/renderer/comandas/preparo.ts';
export { apiClient } from '../src/renderer/data/api-client.ts';
export { checkBackendHealth } from '../src/renderer/data/backend-status.ts';
export { salvarConfigImpressao } from '../src/renderer/data/impressao.ts';
export { loginWithOfflineFallback } from '../src/renderer/data/login.ts';
export { isOfflineMode } from '../src/renderer/data/offline-mode.ts';
export { reconnectWithStoredCredentials } from '../src/renderer/data/reconnect.ts';
export { runDesktopSync } from '../src/renderer/data/sync/desktop-sync.ts';
export { autoPrintPreparationBatch } from '../src/renderer/printing/auto-print-preparation-batch.ts';
export { printDeliveryOrder } from '../src/renderer/printing/delivery-ticket-printing.ts';
export { printTableQrCard } from '../src/renderer/printing/table-qr-card.ts';
