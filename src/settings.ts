/**
 * What a build sets. The bundlers write the values of the environment variables `TOLVARIN_BUILD_…` in here; a build or run
 * without them is a development one, and all its addresses follow the stand-in server.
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
  /** Address of the stand-in server, given to the page by a development run of the desktop edition. */
  var tolvarinServer: string | undefined;
}

const build: Partial<BuildSettings> = globalThis.tolvarinBuild ?? {};

/** Origin of Tolvarin's server: scheme and host, no trailing slash. */
export const serverOrigin: string = build.SERVER ?? developmentServer();

/** Folder of the update feed and the installers, with its trailing slash. */
export const downloadsAddress: string = build.DOWNLOADS ?? `${serverOrigin}/downloads/`;

/** Object storage that stands in for the downloads folder when the server fails. */
export const objectStorageAddress: string = build.OBJECT_STORAGE ?? `${serverOrigin}/storage/`;

export const windowsAppId: string = build.WINDOWS_APP_ID ?? 'br.com.tolvarin.desktop';

function developmentServer(): string {
  if (globalThis.tolvarinServer) return globalThis.tolvarinServer;
  if (typeof process !== 'undefined' && process.env.TOLVARIN_SERVER) return process.env.TOLVARIN_SERVER;
  const page = globalThis.location;
  return page?.protocol.startsWith('http') ? page.origin : 'http://localhost:3000';
}
