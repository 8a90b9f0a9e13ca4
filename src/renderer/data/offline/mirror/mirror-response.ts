import type { AxiosResponse } from 'axios';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { getDesktopBridge } from '../../desktop-bridge.ts';
import { normalizeApiPath, parseRequestBody, requestMethodOf } from '../local-request.ts';
import { writeInTurn } from '../write-chain.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorRoutes } from './mirror-routes.ts';

/** Keeps what the server answered in the local tables, so that the work goes on from there when the connection drops. */
export async function mirrorResponseToLocalTables({ config, data }: AxiosResponse): Promise<void> {
  const path = normalizeApiPath(config.url);
  const mirror = findMirror(`${requestMethodOf(config.method)} ${path}`);
  const bridge = getDesktopBridge();
  // The user may have changed to another company since.
  const companyId = String(config.headers.get('x-company-id') ?? '');
  if (!mirror || !bridge || !companyId || config.__offlineResolved || config.__superseded) return;

  const response = recordOf(data);
  const payload = recordOf(parseRequestBody(config.data));
  const isReplay = config.headers.has('x-bypass-offline');
  await writeInTurn(() => mirror({ bridge, companyId, response, payload, path, isReplay }));
}

function findMirror(request: string): AnswerMirror | null | undefined {
  return routes.find(({ form }) => form.test(request))?.mirror;
}

const routes = Object.entries(mirrorRoutes).map(([request, mirror]) => ({
  form: new RegExp(`^${request.replaceAll(/\{\w+\}/g, '[^/]+')}$`),
  mirror,
}));

function recordOf(value: unknown): OfflineRow {
  return value && typeof value === 'object' && !Array.isArray(value) ? (value as OfflineRow) : {};
}
