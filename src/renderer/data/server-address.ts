import { publicSiteAddress, serverOrigin } from '../../settings.ts';

export function getApiBaseUrl(): string {
  return `${serverOrigin}/api/`;
}

export function getApiOrigin(): string {
  return serverOrigin;
}

/** Begins the links for customers: catalogue, delivery and booking. A page from a file has no address that they could open. */
export function publicSiteBaseUrl(
  page: Pick<Location, 'protocol' | 'origin'> | undefined = globalThis.location,
): string {
  const isServed = page && page.protocol !== 'file:' && page.origin !== 'null' && !page.origin.startsWith('file:');
  return (isServed ? page.origin : publicSiteAddress).replace(/\/+$/, '');
}

/** Pictures are stored by their path on the server; this is where a page finds them. */
export function toAbsoluteAssetUrl<Value>(value: Value): Value | string {
  if (typeof value !== 'string' || !value || /^(https?|data|blob):/i.test(value)) return value;
  return value.startsWith('/') ? getApiOrigin() + value : `${getApiOrigin()}/${value}`;
}

/** The address as the server stores it. */
export function toRelativeAssetUrl<Value>(value: Value): Value | string {
  if (typeof value !== 'string' || !value.startsWith(getApiOrigin())) return value;
  const path = value.slice(getApiOrigin().length) || '/';
  return path.startsWith('/') ? path : value;
}

/** Live channels run over the page's own host; a page from a file or from this machine names the server's. */
export function buildWebSocketUrl(
  path: string,
  page: Pick<Location, 'protocol' | 'hostname' | 'host'> = location,
): string {
  const isLocal = page.protocol === 'file:' || ['localhost', '127.0.0.1'].includes(page.hostname);
  const { protocol, host } = isLocal ? new URL(getApiBaseUrl()) : page;
  return `${protocol === 'https:' ? 'wss:' : 'ws:'}//${host}${path.startsWith('/') ? path : `/${path}`}`;
}
