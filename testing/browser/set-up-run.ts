import { mkdirSync, symlinkSync } from 'node:fs';
import { resolve } from 'node:path';
import { buildFolder } from '../../scripts/build-folder.ts';
import { bundleHost } from '../../scripts/host-bundle.ts';
import openRunFolder from '../run-folder.ts';

/** Before the browser tests: the desktop edition's tests start the host as it is shipped. */
export default async function setUpRun(): Promise<() => void> {
  await bundleHost();
  // After a run on Electron the bundle would find that one's binary of the database first, which Node can't load.
  const modules = buildFolder('host', 'node_modules');
  mkdirSync(modules);
  symlinkSync(resolve('node_modules', 'better-sqlite3'), resolve(modules, 'better-sqlite3'), 'junction');
  return openRunFolder();
}
