import type { InternalAxiosRequestConfig } from 'axios';
import type { OfflineParams } from './offline-handler.ts';

type Request = Pick<InternalAxiosRequestConfig, 'url' | 'params'>;

/** The path as the routes know it: /api/clientes?page=2 is /clientes. */
export function normalizeApiPath(path = ''): string {
  if (!path) return '';
  const address = addressOf(path);
  return (address?.pathname ?? path.split('?')[0] ?? '').replace(/^\/api(?=\/|$)/, '');
}

/** The parameters of the address, under those that the caller gave apart. */
export function requestParams({ url = '', params }: Request): OfflineParams {
  return { ...Object.fromEntries(addressOf(url)?.searchParams ?? []), ...params };
}

export function requestMethodOf(method?: string): string {
  return (method || 'get').toLowerCase();
}

/** Once on its way, a body is JSON text. */
export function parseRequestBody(body: unknown): unknown {
  if (typeof body !== 'string') return body ?? {};
  try {
    return JSON.parse(body) ?? {};
  } catch {
    return {};
  }
}

function addressOf(path: string): URL | null {
  return URL.canParse(path, anyServer) ? new URL(path, anyServer) : null;
}

const anyServer = 'http://localhost/';
