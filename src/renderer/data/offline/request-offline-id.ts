import type { InternalAxiosRequestConfig } from 'axios';
import { newId } from '../new-id.ts';
import { normalizeApiPath, requestMethodOf } from './local-request.ts';

/**
 * The body of a POST with an `offline_id`. The answer to a request can get lost after the server has carried it out; by this id
 * the server knows the change when it comes again.
 */
export function withOfflineId({ method, url, data }: InternalAxiosRequestConfig): unknown {
  const isRecord = data === undefined || data?.constructor === Object;
  if (requestMethodOf(method) !== 'post' || !isRecord) return data;
  const path = normalizeApiPath(url);
  if (path.endsWith('/itens/lote')) return { ...data, itens: data?.itens?.map(named) };
  return savesAgain.includes(path) ? { ...data, offline_id: newId() } : named(data);
}

/** These also change a record that exists: under its own id, the server would take each change for the first one. */
const savesAgain = ['/empresa/horarios-funcionamento', '/itens-preparo/impressao-documentos/historico'];

function named(record: { id?: string; offline_id?: string } = {}): object {
  return { ...record, offline_id: record.offline_id || record.id || newId() };
}
