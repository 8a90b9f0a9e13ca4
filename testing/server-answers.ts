import { vi } from 'vitest';
import { apiClient } from '../src/renderer/data/api-client.ts';

/**
 * For tests: answers every call in the server's place, with an error by failing. What was sent gathers in the list:
 * 'GET /produtos?page=1', or ['POST /produtos', body].
 */
export function answerCalls(answer?: unknown): unknown[] {
  const sent: unknown[] = [];
  const emptyStorage = { getItem: () => null, setItem: () => undefined };
  for (const storage of ['localStorage', 'sessionStorage']) vi.stubGlobal(storage, emptyStorage);
  apiClient.defaults.adapter = async (config) => {
    const call = `${config.method?.toUpperCase()} ${apiClient.getUri(config).slice(apiClient.getUri().length - 1)}`;
    sent.push(config.data ? [call, JSON.parse(config.data)] : call);
    if (answer instanceof Error) throw answer;
    return { data: answer, status: 200, statusText: 'OK', headers: {}, config };
  };
  return sent;
}
