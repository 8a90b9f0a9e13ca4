import axios, {
  type AxiosError,
  type AxiosResponse,
  CanceledError,
  type InternalAxiosRequestConfig,
  isAxiosError,
} from 'axios';
import { connections } from './client-connections.ts';
import { getDesktopBridge } from './desktop-bridge.ts';
import { hideRequestSecrets } from './failed-request.ts';
import { failureWording } from './failure-wording.ts';
import { givingUpOffline, timeLimitOf } from './request-limits.ts';
import { getApiBaseUrl } from './server-address.ts';
import { getCompanyId, getToken, isOfflineSession } from './session/session.ts';
import { getStationId } from './session/station-id.ts';
import { isPublicDelivery, isTokenError, sessionEndAfter } from './session/token-errors.ts';

/** Every call of Tolvarin's REST interface goes through here. Paths are relative to /api/. */
export const apiClient = axios.create({ baseURL: getApiBaseUrl(), transitional: { clarifyTimeoutError: true } });

apiClient.interceptors.request.use(apiRequestInterceptor);
apiClient.interceptors.response.use(mirrorAnswer, apiResponseErrorInterceptor);

let authRedirectSuppressed = false;
let authRedirectInProgress = false;

/** While suppressed, token errors leave the session alone: for the change from an offline session to an online one. */
export function setAuthRedirectSuppressed(suppressed: boolean): void {
  authRedirectSuppressed = suppressed;
}

async function apiRequestInterceptor(request: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig> {
  const { headers, url: path = '' } = request;
  const authorization = ownAuthorization();
  if (authorization) headers.set('Authorization', authorization, false);
  if (!isPublicDelivery(path)) {
    // The synchronisation also works for companies that aren't open.
    if (getCompanyId()) headers.set('x-company-id', getCompanyId(), false);
    if (getStationId()) headers.set('x-station-id', getStationId());
  }

  const read = (await connections.attachOfflineReadAdapter?.(request)) ?? request;
  const routed = (await connections.attachOfflineWriteAdapter?.(read)) ?? read;
  if (routed.__offlineResolved) return routed;
  if (isOfflineSession() && !headers.has('x-bypass-offline') && !path.includes('auth/login')) {
    throw new CanceledError(undefined, routed);
  }
  routed.timeout ||= timeLimitOf(routed);
  if (getDesktopBridge()) routed.adapter = givingUpOffline(axios.getAdapter(routed.adapter));
  return routed;
}

async function mirrorAnswer(answer: AxiosResponse): Promise<AxiosResponse> {
  try {
    if (!answer.config.__unmirrored) await connections.mirrorResponseToLocalTables?.(answer);
  } catch (error) {
    console.warn('[WriteThrough] erro ignorado (nao interrompe fluxo)', error);
  }
  await connections.requestEnded?.(answer.config);
  return answer;
}

async function apiResponseErrorInterceptor(failure: unknown): Promise<AxiosResponse> {
  const localAnswer = await answerLocally(failure);
  const request = isAxiosError(failure) ? failure.config : undefined;
  if (request) await connections.requestEnded?.(request, localAnswer ? undefined : failure);
  if (localAnswer) return localAnswer;

  if (!isAxiosError(failure)) throw failure;
  if (failure.response?.data instanceof Blob) failure.response.data = await refusalIn(failure.response.data);
  failure.message = failureWording(failure);
  if (failure.response) {
    void endRefusedSession(failure, failure.response);
    if (failure.response.status === 403) explainRefusal(failure.response);
  }
  hideRequestSecrets(failure);
  throw failure;
}

/** Who asks for a blob gets the refusal as one too. That of a proxy is no JSON. */
function refusalIn(body: Blob): Promise<unknown> {
  return body
    .text()
    .then(JSON.parse)
    .catch(() => undefined);
}

async function answerLocally(failure: unknown): Promise<AxiosResponse | undefined> {
  const { resolveOfflineWriteAfterFailure, resolveOfflineReadAfterFailure } = connections;
  for (const resolve of [resolveOfflineWriteAfterFailure, resolveOfflineReadAfterFailure]) {
    try {
      if (resolve) return await resolve(failure);
    } catch {
      // No answer from there: the request's own failure is what the caller has to know.
    }
  }
  return undefined;
}

async function endRefusedSession({ config }: AxiosError, { status, data }: AxiosResponse): Promise<void> {
  const end = sessionEndAfter({ status, erro: data?.erro, path: config?.url ?? '' });
  if (!end || authRedirectInProgress || authRedirectSuppressed) return;
  // An answer to an earlier login says nothing about the present one.
  if (!ownAuthorization() || config?.headers.get('Authorization') !== ownAuthorization()) return;

  authRedirectInProgress = true;
  try {
    await (end === 'expire' ? connections.expireSession?.() : connections.logout?.());
  } finally {
    authRedirectInProgress = false;
  }
}

/** Screens show the `mensagem` of a refusal, and this one may come without. */
function explainRefusal(answer: AxiosResponse): void {
  const refusal = answer.data && typeof answer.data === 'object' ? answer.data : {};
  if (isTokenError(refusal.erro) || refusal.erro === 'EMPRESA_NAO_AUTORIZADA') return;
  refusal.mensagem ||= 'Voce nao tem permissao para realizar esta acao.';
  refusal.erro ||= 'PERMISSAO_NEGADA';
  answer.data = refusal;
}

/** The header of the stored login, if the server gave it a token. */
function ownAuthorization(): string | undefined {
  return getToken() && !isOfflineSession() ? `Bearer ${getToken()}` : undefined;
}
