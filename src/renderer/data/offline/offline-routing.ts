import { type AxiosResponse, type InternalAxiosRequestConfig, isAxiosError, isCancel } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isNetworkFailure } from '../network-failure.ts';
import { isOfflineMode } from '../offline-mode.ts';
import { getCompanyId } from '../session/session.ts';
import { replayLater } from '../sync/replay-later.ts';
import { normalizeApiPath, parseRequestBody, requestMethodOf, requestParams } from './local-request.ts';
import {
  type OfflineReadRoute,
  type OfflineWriteHandler,
  offlineReadModelRoutes,
  offlineReadPatternRoutes,
  offlineReadRoutes,
  offlineWritePrefixRoutes,
  offlineWriteRoutes,
} from './offline-routes.ts';
import { pathId } from './path-id.ts';
import { lookUpStoredBarcode } from './produtos/barcode-lookup.ts';
import { paginateReadModel } from './read-model-paging.ts';
import { readReadModel } from './read-models.ts';
import { withOfflineId } from './request-offline-id.ts';
import { writeInTurn } from './write-chain.ts';

type Request = InternalAxiosRequestConfig;

/** Where and for whom a request is answered here. */
interface Station {
  bridge: TolvarinBridge;
  companyId: string;
}

/** Takes a GET while offline, and answers it from the local database. */
export function attachOfflineReadAdapter(request: Request): Request {
  const station = isOfflineMode() ? stationFor(request) : null;
  if (!station || requestMethodOf(request.method) !== 'get') return request;

  const path = normalizeApiPath(request.url);
  if (path.startsWith(barcodePath)) return answeredHere(request, () => barcodeAnswer(station, path));
  const route = findReadRoute(path);
  return route ? answeredHere(request, async () => ({ data: await read(route, station, request) })) : request;
}

/** Takes a write while offline, and carries it out in the local database. Online it only names the change. */
export function attachOfflineWriteAdapter(request: Request): Request {
  const station = stationFor(request);
  const write = station && findWriteHandler(request);
  if (!write) return request;

  request.data = withOfflineId(request);
  if (!isOfflineMode()) return request;
  return answeredHere(request, async (sent) => ({ data: await carryOut(write, station, sent) }));
}

/** Carries out a write that the server may not have got. */
export async function resolveOfflineWriteAfterFailure(failure: unknown): Promise<AxiosResponse> {
  const { station, request } = unansweredRequest(failure);
  const write = findWriteHandler(request);
  if (!write) throw failure;

  const data = await carryOut(write, station, request);
  replayLater();
  return localAnswer(request, { data });
}

/** Reads what the server did not answer. */
export async function resolveOfflineReadAfterFailure(failure: unknown): Promise<AxiosResponse> {
  const { station, request } = unansweredRequest(failure);
  const route = requestMethodOf(request.method) === 'get' && findReadRoute(normalizeApiPath(request.url));
  if (!route) throw failure;
  return localAnswer(request, { data: await resolveRead(route, station, request) });
}

function stationFor(request: Request): Station | null {
  const bridge = getDesktopBridge();
  const companyId = getCompanyId();
  return bridge && companyId && !request.headers.has('x-bypass-offline') ? { bridge, companyId } : null;
}

/** Throws the failure itself when it is none of ours: the server answered, the caller gave up, or the company has changed since. */
function unansweredRequest(failure: unknown): { station: Station; request: Request } {
  const request = isAxiosError(failure) ? failure.config : undefined;
  const station = request && isNetworkFailure(failure) && !isCancel(failure) && stationFor(request);
  if (!station || request.headers.get('x-company-id') !== station.companyId) throw failure;
  return { station, request };
}

function findReadRoute(path: string): OfflineReadRoute | undefined {
  const model = offlineReadModelRoutes[path];
  if (!model) return offlineReadRoutes[path] ?? offlineReadPatternRoutes.find((route) => hasForm(path, route.path));
  return {
    resolve: async (bridge, companyId, params) =>
      paginateReadModel((await readReadModel(bridge, companyId, model.key)) ?? model.fallback, model, params),
  };
}

function findWriteHandler(request: Request): OfflineWriteHandler | undefined {
  const method = requestMethodOf(request.method);
  const path = normalizeApiPath(request.url);
  const matching = (route: (typeof offlineWritePrefixRoutes)[number]) =>
    route.method === method && hasForm(path, route.path) && !route.except?.test(path);
  return offlineWriteRoutes[`${method} ${path}`] ?? offlineWritePrefixRoutes.find(matching)?.resolve;
}

/** /vendas/12 has the form /vendas/{id}. */
function hasForm(path: string, form: string): boolean {
  const segments = path.split('/');
  const expected = form.split('/');
  const fits = (segment: string, i: number) =>
    expected[i]?.startsWith('{') ? segment !== '' : segment === expected[i];
  return segments.length === expected.length && segments.every(fits);
}

async function read(route: OfflineReadRoute, station: Station, request: Request): Promise<unknown> {
  try {
    return await resolveRead(route, station, request);
  } catch (error) {
    if (!('fallback' in route)) throw error;
    console.warn('[DesktopOffline] Falha ao ler cache local', { path: normalizeApiPath(request.url), error });
    return route.fallback;
  }
}

async function resolveRead(
  { resolve }: OfflineReadRoute,
  { bridge, companyId }: Station,
  request: Request,
): Promise<unknown> {
  return resolve(bridge, companyId, requestParams(request), normalizeApiPath(request.url));
}

function carryOut(write: OfflineWriteHandler, { bridge, companyId }: Station, request: Request): Promise<unknown> {
  const body = parseRequestBody(request.data) as never;
  return writeInTurn(() => write(bridge, companyId, body, normalizeApiPath(request.url)));
}

const barcodePath = '/produtos/barcode/';

async function barcodeAnswer({ bridge, companyId }: Station, path: string): Promise<LocalAnswer> {
  const product = await lookUpStoredBarcode(bridge, companyId, pathId(path, 2));
  return { data: { data: product }, ...(product ? {} : { status: 404, statusText: 'Not Found' }) };
}

type LocalAnswer = Pick<AxiosResponse, 'data'> & Partial<AxiosResponse>;

/** Marks the request, and puts its answer in the place of the network. */
function answeredHere(request: Request, answer: (sent: Request) => Promise<LocalAnswer>): Request {
  request.__offlineResolved = true;
  request.adapter = async (sent) => localAnswer(sent, await answer(sent));
  return request;
}

function localAnswer(config: Request, answer: LocalAnswer): AxiosResponse {
  return { status: 200, statusText: 'OK', headers: {}, config, ...answer };
}
