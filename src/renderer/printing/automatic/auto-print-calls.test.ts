/*
 * Checks who is asked about a reservation when the server answers again but the station still has
 * changes to send. One key was printed by this station and the other elsewhere, and neither may be
 * reserved again.
 */
import type { InternalAxiosRequestConfig } from 'axios';
import { expect, onTestFinished, vi } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../../data/api-client.ts';
import { markBackendOnline, recordHealthResult } from '../../data/backend-status.ts';
import { connectClient } from '../../data/client-connections.ts';
import * as offlineRouting from '../../data/offline/offline-routing.ts';
import {
  kitchenDocument,
  registrarHistoricoImpressaoPreparo,
  reservarAutoImpressaoPreparo,
} from './auto-print-calls.ts';

test('after an outage no ticket is reserved that came out here or elsewhere', async ({ station }) => {
  connectClient(offlineRouting);
  const ticket = (chave_grupo: string) => ({
    ...kitchenDocument,
    origem_id: 'c1',
    quantidade_vias: 1,
    payload_snapshot: { chave_grupo },
  });
  const reserve = (key: string) => reservarAutoImpressaoPreparo({ ...ticket(key), chave_grupo: key });
  const print = { tipo_impressao: 'auto', vias_impressas: 1, status: 'sucesso' } as const;
  // Logged while offline, so it waits in the queue. That waiting change keeps the station
  // answering its own calls in the steps below.
  await registrarHistoricoImpressaoPreparo({ ...ticket('printed here'), ...print });
  expect(await station.queued()).toHaveLength(1);

  localStorage.setItem('token', 'online');
  // It answers again, and still counts as away.
  for (const hasAnswered of [false, false, true]) recordHealthResult(hasAnswered);
  // The backend's status outlives the test, so it is put back even when an expectation fails.
  onTestFinished(markBackendOnline);
  vi.stubGlobal('navigator', { onLine: true });
  // Says of any key that it is printed already.
  const server = vi.fn(async (config: InternalAxiosRequestConfig) => {
    const data = { reservado: false, ja_impresso: true, historico: null };
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  });
  apiClient.defaults.adapter = server;
  // The station's own log knows this key, so the server hears nothing.
  expect(await reserve('printed here')).toMatchObject({ reservado: false });
  expect(server).not.toHaveBeenCalled();
  // Unknown here, so the server is asked for its status. Its `ja_impresso` ends the matter before
  // a reservation is posted.
  expect(await reserve('printed elsewhere')).toMatchObject({ reservado: false });
  expect(server).toHaveBeenCalledTimes(1);
});
