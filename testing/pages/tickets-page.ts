import '../../src/renderer/data/desktop-start-up.ts';
import '../../src/renderer/printing/automatic/register-auto-printing.ts';

/** What the tests of the tickets use inside a page. */
export { listarItensPreparo } from '../../src/renderer/comandas/preparo.ts';
export { apiClient } from '../../src/renderer/data/api-client.ts';
export { checkBackendHealth } from '../../src/renderer/data/backend-status.ts';
export { salvarConfigImpressao } from '../../src/renderer/data/company/impressao.ts';
export { isOfflineMode } from '../../src/renderer/data/offline-mode.ts';
export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';
export { reconnectWithStoredCredentials } from '../../src/renderer/data/session/reconnect.ts';
export { runDesktopSync } from '../../src/renderer/data/sync/desktop-sync.ts';
export { autoPrintPreparationBatch } from '../../src/renderer/printing/automatic/auto-print-preparation-batch.ts';
export { printDeliveryOrder } from '../../src/renderer/printing/tickets/delivery-ticket-printing.ts';
export { printTableQrCard } from '../../src/renderer/printing/tickets/table-qr-card.ts';
