import { readdirSync } from 'node:fs';

/** The interface's and the stand-in's folders, `host` for the host, and `server` for the whole stand-in. */
export function testAreas(): string[] {
  const folders = ['src/renderer', 'server', 'e2e'].flatMap(foldersIn);
  return [...new Set([...folders, 'host', 'server'])].sort();
}

export function logicFolders(area: string): string[] {
  if (area === 'server') return ['server/'];
  if (area === 'host') return foldersIn('src').flatMap((name) => (name === 'renderer' ? [] : `src/${name}/`));
  return [`src/renderer/${area}/`, `server/${area}/`];
}

function foldersIn(parent: string): string[] {
  return readdirSync(parent, { withFileTypes: true }).flatMap((entry) => (entry.isDirectory() ? entry.name : []));
}
