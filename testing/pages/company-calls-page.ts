import '../../src/renderer/data/desktop-start-up.ts';

/** What the tests of the company's calls use inside a page. */
export { apiClient } from '../../src/renderer/data/api-client.ts';
export * from '../../src/renderer/data/company/carteira.ts';
export * from '../../src/renderer/data/company/empresa.ts';
export * from '../../src/renderer/data/company/formas-pagamento.ts';
export * from '../../src/renderer/data/company/horarios-funcionamento.ts';
export * from '../../src/renderer/data/company/impressao.ts';
export * from '../../src/renderer/data/company/verificacao.ts';
export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';
export { getStationId } from '../../src/renderer/data/session/station-id.ts';
