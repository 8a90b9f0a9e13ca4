import { type AxiosResponse, type InternalAxiosRequestConfig, isAxiosError, isCancel } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { DISK_FULL } from '../../../ipc/host-bridge.ts';
import { apiClient } from '../api-client.ts';
import { connections } from '../client-connections.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isNetworkFailure, isServerRefusal } from '../network-failure.ts';
import { isOfflineMode } from '../offline-mode.ts';
import { getCompanyId } from '../session/session.ts';
import { aimPaymentOnScreen } from '../sync/debt-payment-target.ts';
import { withServerRecordId } from '../sync/server-ids.ts';
import { syncSoon } from '../sync/sync-later.ts';
import { hasWaitingChanges, noteQueueChange } from '../sync/waiting-changes.ts';
import { beginWrite, noteLocalChange } from '../sync/writes-under-way.ts';
import { abaterVendaOffline } from './dividas/debt-payments.ts';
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

/** Takes a GET while offline, or while the server lacks queued changes, and answers it from the local database. */
export async function attachOfflineReadAdapter(request: Request): Promise<Request> {
  const station = stationFor(request);
  if (!station || requestMethodOf(request.method) !== 'get') return request;

  const path = normalizeApiPath(request.url);
  const isBarcode = path.startsWith(barcodePath);
  const route = findReadRoute(path);
  const isKnownHere = isBarcode || (route !== undefined && !route.isPlaceholder);
  if (!isOfflineMode() && !(isKnownHere && (await hasWaitingChanges()))) return request;

  if (isBarcode) return answeredHere(request, () => barcodeAnswer(station, path));
  return route ? answeredHere(request, async () => ({ data: await read(route, station, request) })) : request;
}

/** Takes a write in the same cases, and carries it out in the local database. Otherwise it only names the change. */
export async function attachOfflineWriteAdapter(request: Request): Promise<Request> {
  const station = stationFor(request);
  if (!station || requestMethodOf(request.method) === 'get') return request;
  const write = findWriteHandler(request);
  if (!write) {
    await waitForReplay(request);
    // What it names may have got the server's id just now.
    return withServerRecordId(request);
  }

  request.data = withOfflineId(request);
  if (isOfflineMode() || (await hasWaitingChanges())) {
    return answeredHere(request, (sent) =>
      carryOut(write, station, sent)
        .then(
          (data) => ({ data }),
          (failure) => sendWithoutRoom(sent, failure),
        )
        .catch(countAsRefused),
    );
  }
  if (write === abaterVendaOffline)
    request.data = await aimPaymentOnScreen(station.companyId, pathId(normalizeApiPath(request.url)), request.data);
  request.__endWrite = await beginWrite(station.companyId, request.data?.offline_id);
  return request;
}

/** What failed here was carried out nowhere. Axios's own errors tell by themselves whether the server answered. */
function countAsRefused(failure: unknown): never {
  throw failure instanceof Error && !isAxiosError(failure)
    ? Object.assign(failure, { response: { status: 409 } })
    : failure;
}

/** With a full disk the station sells on as long as the server is there: what waits goes first, then the write itself. */
async function sendWithoutRoom(sent: Request, failure: unknown): Promise<LocalAnswer> {
  const isFull = failure instanceof Error && failure.message.includes(DISK_FULL);
  if (!isFull || isOfflineMode()) throw failure;
  await connections.replayWholeQueue?.().catch(() => undefined);
  if (await hasWaitingChanges()) throw failure;
  const { method, url, params } = withServerRecordId(sent);
  const body = parseRequestBody(sent.data);
  const { data, status } = await apiClient.request({
    method,
    url,
    params,
    data: body,
    headers: { 'x-bypass-offline': '1' },
  });
  return { data, status };
}

/** A gateway's error doesn't tell whether the server behind it has carried a write out. */
export async function requestEnded(request: Request, failure?: unknown): Promise<void> {
  await request.__endWrite?.(failure !== undefined && !isServerRefusal(failure));
}

/** Carries out a write that the server may not have got. */
export async function resolveOfflineWriteAfterFailure(failure: unknown): Promise<AxiosResponse> {
  const { station, request } = unansweredRequest(failure);
  const write = findWriteHandler(request);
  if (!write) throw failure;

  return localAnswer(request, { data: await carryOut(write, station, request) });
}

/** Reads what the server did not answer. */
export async function resolveOfflineReadAfterFailure(failure: unknown): Promise<AxiosResponse> {
  const { station, request } = unansweredRequest(failure);
  const route = requestMethodOf(request.method) === 'get' && findReadRoute(normalizeApiPath(request.url));
  if (!route) throw failure;
  return localAnswer(request, { data: await resolveRead(route, station, request) });
}

/** A write that only the server can carry out may build on queued changes. Logging in and out builds on none. */
async function waitForReplay({ url }: Request): Promise<void> {
  if (isOfflineMode() || normalizeApiPath(url).startsWith('/auth/') || !(await hasWaitingChanges())) return;
  await connections.replayWholeQueue?.().catch(() => undefined);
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
  if (!model) return offlineReadRoutes[path] ?? findPatternRoute(path);
  return {
    resolve: async (bridge, companyId, params) =>
      paginateReadModel((await readReadModel(bridge, companyId, model.key)) ?? model.fallback, model, params),
  };
}

/** An id holds a digit. /vendas/contas-receber only looks like a sale, and no sale of that name is found. */
function findPatternRoute(path: string): OfflineReadRoute | undefined {
  const route = offlineReadPatternRoutes.find((route) => hasForm(path, route.path));
  const idPosition = route?.path.split('/').findIndex((segment) => segment.startsWith('{')) ?? 0;
  return route && { ...route, isPlaceholder: !/\d/.test(path.split('/')[idPosition] ?? '') };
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
  const answer = () => resolve(bridge, companyId, requestParams(request), normalizeApiPath(request.url));
  // Halfway through a replayed change, the tables hold the station's copy of a sale beside the server's.
  return normalizeApiPath(request.url) in offlineReadModelRoutes ? answer() : writeInTurn(answer);
}

function carryOut(write: OfflineWriteHandler, { bridge, companyId }: Station, request: Request): Promise<unknown> {
  const body = parseRequestBody(request.data) as never;
  return writeInTurn(async () => {
    try {
      // The record may have been sent, and renumbered, while this write waited for its turn.
      return await write(bridge, companyId, body, normalizeApiPath(withServerRecordId(request).url));
    } finally {
      noteLocalChange();
      noteQueueChange();
      syncSoon();
    }
  });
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
