/** The desktop edition opens the interface from a file, where there is no path: its place stands in the address's fragment. */
export const isFromFile = window.location.protocol === 'file:';

/** The path within the interface at which the page was opened. */
export function openedPath(): string {
  return isFromFile ? hashPath() : window.location.pathname.slice(servedFolder().length);
}

/** The path within the interface to which one of its own links leads. */
export function linkedPath(link: Element): string | undefined {
  return link.getAttribute('href')?.slice(isFromFile ? 1 : servedFolder().length);
}

/** The folder under which a server shows the interface, without its last slash. */
export function servedFolder(): string {
  const base = document.querySelector('base')?.getAttribute('href') ?? import.meta.env.BASE_URL;
  return base.startsWith('/') ? base.replace(/\/$/, '') : '';
}

export const hashPath = () => hashRoute().replace(/\?.*/s, '');

/** The fragment's path with its query. */
export function hashRoute(): string {
  return `/${location.hash.replace(/^#?\/?/, '')}`;
}
