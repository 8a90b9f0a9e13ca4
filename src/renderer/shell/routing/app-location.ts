import { hashPath, useHashLocation } from './hash-location.ts';

const isFromFile = window.location.protocol === 'file:';

/** For the router. From a file there is no path to navigate in, so the location lives in the fragment. */
export const appLocation = isFromFile ? { hook: useHashLocation } : { base: servedFolder() };

/** The path within the interface at which the page was opened. */
export function openedPath(): string {
  return isFromFile ? hashPath() : window.location.pathname.slice(servedFolder().length);
}

/** The folder under which a server shows the interface, without its last slash. */
function servedFolder(): string {
  const base = document.querySelector('base')?.getAttribute('href') ?? import.meta.env.BASE_URL;
  return base.startsWith('/') ? base.replace(/\/$/, '') : '';
}
