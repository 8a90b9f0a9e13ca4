import type { AxiosResponse } from 'axios';
import type { OfflineRow, ReplacedRow } from '../../../../ipc/sync-bridge.ts';
import { getDesktopBridge } from '../../desktop-bridge.ts';
import { normalizeApiPath, parseRequestBody, requestMethodOf } from '../local-request.ts';
import { writeInTurn } from '../write-chain.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { mirrorRoutes, readBackRoutes } from './mirror-routes.ts';

/** Keeps what the server answered in the local tables, so that the work goes on from there when the connection drops. */
export async function mirrorResponseToLocalTables(response: AxiosResponse): Promise<void> {
  const answer = answerToKeep(response);
  if (!answer) return;
  const mirror = findMirror(answer.request);
  if (mirror) await writeInTurn(() => mirror(answer));
  if (!answer.isReplay) await readBacks.find(({ form }) => form.test(answer.request))?.readBack(answer);
}

/** The same inside the replay's own turn. No sale is read back: the warm-up follows, which brings them all. */
export async function mirrorReplayedAnswer(response: AxiosResponse, replaced?: ReplacedRow): Promise<void> {
  const answer = answerToKeep(response);
  if (answer) await findMirror(answer.request)?.({ ...answer, replaced });
}

function answerToKeep({ config, data }: AxiosResponse): (MirroredAnswer & { request: string }) | undefined {
  const bridge = getDesktopBridge();
  // The user may have changed to another company since.
  const companyId = String(config.headers.get('x-company-id') ?? '');
  if (!bridge || !companyId || config.__offlineResolved) return undefined;

  const path = normalizeApiPath(config.url);
  return {
    request: `${requestMethodOf(config.method)} ${path}`,
    bridge,
    companyId,
    response: recordOf(data),
    responseList: Array.isArray(data) ? data : undefined,
    payload: recordOf(parseRequestBody(config.data)),
    path,
    isReplay: config.headers.has('x-bypass-offline'),
  };
}

function findMirror(request: string): AnswerMirror | null | undefined {
  return routes.find(({ form }) => form.test(request))?.mirror;
}

const routes = Object.entries(mirrorRoutes).map(([request, mirror]) => ({ form: formOf(request), mirror }));
const readBacks = Object.entries(readBackRoutes).map(([request, readBack]) => ({ form: formOf(request), readBack }));

function formOf(request: string): RegExp {
  return new RegExp(`^${request.replaceAll(/\{\w+\}/g, '[^/]+')}$`);
}

function recordOf(value: unknown): OfflineRow {
  return value && typeof value === 'object' && !Array.isArray(value) ? (value as OfflineRow) : {};
}
