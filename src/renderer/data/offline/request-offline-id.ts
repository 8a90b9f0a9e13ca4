import type { InternalAxiosRequestConfig } from 'axios';
import { normalizeApiPath, requestMethodOf } from './local-request.ts';

/**
 * The body of a POST with an `offline_id`. The answer to a request can get lost after the server has carried it out; by this id
 * the server knows the change when it comes again.
 */
export function withOfflineId({ method, url, data }: InternalAxiosRequestConfig): unknown {
  const isRecord = data === undefined || data?.constructor === Object;
  if (requestMethodOf(method) !== 'post' || !isRecord) return data;
  if (!normalizeApiPath(url).endsWith('/itens/lote')) return named(data);
  return { ...data, itens: data?.itens?.map(named) };
}

function named(record: { id?: string; offline_id?: string } = {}): object {
  return { ...record, offline_id: record.offline_id || record.id || crypto.randomUUID() };
}
