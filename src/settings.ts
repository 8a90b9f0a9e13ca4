/**
 * What a build sets. The bundlers write the values of the environment variables `TOLVARIN_BUILD_…` in here; a build without
 * them is a development one, and all its addresses follow the stand-in server.
 */
interface BuildSettings {
  SERVER: string;
  DOWNLOADS: string;
  OBJECT_STORAGE: string;
  WINDOWS_APP_ID: string;
}

declare global {
  /** Replaced by the bundlers. */
  var tolvarinBuild: Partial<BuildSettings> | undefined;
  /** The server's origin, which the host gives to a page that was loaded from a file. */
  var tolvarinServer: string | undefined;
}

const build: Partial<BuildSettings> = globalThis.tolvarinBuild ?? {};

/** Origin of Tolvarin's server: scheme and host, no trailing slash. */
export const serverOrigin: string = ownServer() ?? build.SERVER ?? 'http://localhost:3000';

/** Folder of the update feed and the installers, with its trailing slash. */
export const downloadsAddress: string = build.DOWNLOADS ?? `${serverOrigin}/downloads/`;

/** Object storage that stands in for the downloads folder when the server fails. */
export const objectStorageAddress: string = build.OBJECT_STORAGE ?? `${serverOrigin}/storage/`;

export const windowsAppId: string = build.WINDOWS_APP_ID ?? 'br.com.tolvarin.desktop';

/** A served page talks to the server that it came from. */
function ownServer(): string | undefined {
  const page = globalThis.location;
  if (page?.protocol.startsWith('http')) return page.origin;
  return globalThis.tolvarinServer ?? (typeof process === 'undefined' ? undefined : process.env.TOLVARIN_SERVER);
}
