import { apiClient } from '../api-client.ts';

/** What the server itself says: the local database never answers in its place. */
export async function readFromServer<Answer>(path: string, limitMs: number): Promise<Answer> {
  const headers = { 'x-bypass-offline': '1' };
  return (await apiClient.get<Answer>(path, { headers, timeout: limitMs })).data;
}
