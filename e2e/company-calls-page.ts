import '../src/renderer/data/start-up.ts';

/** What the tests of the company's calls use inside a page. */
export { apiClient } from '../src/renderer/data/api-client.ts';
export * from '../src/renderer/data/carteira.ts';
export * from '../src/renderer/data/empresa.ts';
export * from '../src/renderer/data/formas-pagamento.ts';
export * from '../src/renderer/data/horarios-funcionamento.ts';
export * from '../src/renderer/data/impressao.ts';
export { loginWithOfflineFallback } from '../src/renderer/data/login.ts';
export { getStationId } from '../src/renderer/data/station-id.ts';
export * from '../src/renderer/data/verificacao.ts';
