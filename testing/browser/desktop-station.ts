import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type DesktopHost, startDesktopHost } from './desktop-host.ts';
import { loadInPage } from './in-page.ts';

/** The desktop edition with a file of `testing/pages` in an empty page. Started again in the same folder, it finds its database. */
export async function startStation(
  folder: string,
  server: string,
  entry = 'data-access-page.ts',
): Promise<DesktopHost> {
  mkdirSync(folder, { recursive: true });
  const startPage = join(folder, 'vazia.html');
  writeFileSync(startPage, '<!doctype html>');
  const userData = join(folder, 'user-data');
  const host = await startDesktopHost({ userData, server, startPage: pathToFileURL(startPage).href });
  await loadInPage(host.page, entry);
  return host;
}
