import { openWindowlessHost } from '../../../testing/windowless-host.ts';
import { atEnd, scratchFolder } from './clean-up.ts';
import { yearOfRows } from './year-of-rows.ts';

/** The interface's client without a page and without a connection, on a local database with a year of a large shop. */
export async function openOfflineClient() {
  console.log('Preparando uma loja com um ano de movimento...');
  const { companyId, ownerId, tables } = await yearOfRows();
  const { bridge, close } = openWindowlessHost(scratchFolder());
  atEnd(close);
  await bridge.saveOfflineTables({ companyId, tables, replaceAll: true });
  const products = { data: tables.produtos, page: 1, perPage: 30, total: tables.produtos?.length };
  await bridge.saveOfflineReadModels({ companyId, readModels: { 'GET /produtos': products } });

  const values = new Map([
    ['companyId', companyId],
    ['user', JSON.stringify({ id: ownerId, nome: 'Dona Rita', papel: 'proprietario' })],
  ]);
  const localStorage = {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => values.set(key, value),
    removeItem: (key: string) => values.delete(key),
  };
  Object.assign(globalThis, { tolvarinDesktop: bridge, localStorage });
  Object.defineProperty(globalThis, 'navigator', { value: { onLine: false }, configurable: true });
  const { apiClient } = await import('../../../src/renderer/data/api-client.ts');
  const { connectClient } = await import('../../../src/renderer/data/client-connections.ts');
  const { mirrorResponseToLocalTables } = await import('../../../src/renderer/data/offline/mirror/mirror-response.ts');
  connectClient(await import('../../../src/renderer/data/offline/offline-routing.ts'));
  return { apiClient, mirrorResponseToLocalTables, companyId, tables };
}
