import { apiClient } from '../api-client.ts';

/** What the server itself says: the local database never answers in its place. */
export async function readFromServer<Answer>(companyId: string, path: string, limitMs: number): Promise<Answer> {
  const headers = { 'x-bypass-offline': '1', 'x-company-id': companyId };
  return (await apiClient.get<Answer>(path, { headers, timeout: limitMs })).data;
}
