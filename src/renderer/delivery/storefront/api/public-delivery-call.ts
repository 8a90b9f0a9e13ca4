import { refusalMessage } from '../../../data/api-error.ts';
import { failureWording } from '../../../data/failure-wording.ts';
import { getApiBaseUrl } from '../../../data/server-address.ts';

const LONGEST_CALL_MS = 60_000;
const SESSION_OVER = 'Sua sessão terminou. Entre de novo na sua conta.';

const sessionListeners = new Set<(message: string) => void>();

/** The account has a new password, or is gone: its customer's next call is refused, whichever it is. */
export function whenSessionEnds(listener: (message: string) => void): () => void {
  sessionListeners.add(listener);
  return () => sessionListeners.delete(listener);
}

interface PublicCall {
  query?: Record<string, string>;
  headers?: Record<string, string>;
  body?: object;
}

/**
 * A call of a store's customer. The browser may be one in which the shop is logged in: nothing of that login goes along, and no
 * answer touches it. A failure carries the server's answer, if there was one, as those of the system's own client do.
 */
export async function callPublicDelivery<Answer>(
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE',
  path: string,
  { query, headers, body }: PublicCall = {},
): Promise<Answer> {
  const search = query ? `?${new URLSearchParams(query)}` : '';
  const ending = new AbortController();
  const limit = setTimeout(() => ending.abort(), LONGEST_CALL_MS);
  let response: { status: number; data: unknown } | undefined;
  try {
    const answer = await fetch(`${getApiBaseUrl()}${path}${search}`, {
      method,
      headers: { ...headers, ...(body && { 'Content-Type': 'application/json' }) },
      body: body && JSON.stringify(body),
      signal: ending.signal,
    });
    const data = readJson(await answer.text());
    if (answer.ok) return data as Answer;
    response = { status: answer.status, data };
  } catch (cause) {
    const code = ending.signal.aborted ? 'ETIMEDOUT' : undefined;
    throw new Error(failureWording({ code }), { cause });
  } finally {
    clearTimeout(limit);
  }
  const error = Object.assign(new Error(failureWording({ response })), { response });
  if (response.status === 401 && headers?.Authorization) {
    for (const tell of sessionListeners) tell(refusalMessage(error, SESSION_OVER));
  }
  throw error;
}

/** A proxy on the way may answer with a page. */
function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
