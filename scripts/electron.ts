import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { cp } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { bundleHost } from './host-bundle.ts';

const require = createRequire(import.meta.url);

/** Electron's program, ready to run the host; null where its runtime isn't installed or the database can't be built for it. */
export async function prepareElectron(): Promise<string | null> {
  // Asked for its path without a runtime, the package would try to download one.
  const runtime = join(dirname(require.resolve('electron/package.json')), 'dist', 'version');
  if (!existsSync(runtime)) return null;
  await bundleHost(join('dist', 'host'));
  try {
    await buildDatabaseModule(readFileSync(runtime, 'utf8').trim());
  } catch (error) {
    console.error('O Electron está instalado, mas o banco local não foi compilado para ele:', error);
    return null;
  }
  return require('electron');
}

/** Electron needs another binary than Node, so the bundled host finds a copy of the module beside it, built once. */
async function buildDatabaseModule(electronVersion: string): Promise<void> {
  const built = join('dist', 'package.json');
  const contents = JSON.stringify({ type: 'module', dependencies: { 'better-sqlite3': '*' }, electronVersion });
  if (existsSync(built) && readFileSync(built, 'utf8') === contents) return;

  // On Windows, Node 22's cpSync ends the process where the path has an accent.
  for (const name of ['better-sqlite3', 'bindings', 'file-uri-to-path']) {
    await cp(join('node_modules', name), join('dist', 'node_modules', name), { recursive: true });
  }
  writeFileSync(built, contents);
  try {
    const rebuild = join('node_modules', '@electron', 'rebuild', 'lib', 'cli.js');
    const args = ['--version', electronVersion, '--module-dir', 'dist', '--which-module', 'better-sqlite3', '--force'];
    execFileSync(process.execPath, [rebuild, ...args], { stdio: 'inherit' });
  } catch (error) {
    rmSync(built);
    throw error;
  }
}
