import { rmSync } from 'node:fs';
import { type BuildOptions, build } from 'rolldown';
import { buildFolder } from './build-folder.ts';
import { buildSettings } from './build-settings.ts';

/** The host and its preload script, as they are shipped. */
export async function bundleHost(dir = buildFolder('host')): Promise<void> {
  const forNode: BuildOptions = {
    platform: 'node',
    external: [/^electron/, 'better-sqlite3', 'serialport', 'playwright-core'],
    transform: { define: buildSettings(process.env) },
  };
  rmSync(dir, { recursive: true, force: true });
  await build([
    { ...forNode, input: { main: 'src/main/main.ts' }, output: { dir } },
    {
      ...forNode,
      input: { preload: 'src/ipc/preload.ts' },
      output: { dir, format: 'cjs', entryFileNames: '[name].cjs' },
    },
  ]);
}
