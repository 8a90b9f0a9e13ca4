import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { build } from 'vite';
import { bundleHost } from './electron.ts';

await build({ logLevel: 'warn' });
await bundleHost();
const builder = join('node_modules', 'electron-builder', 'cli.js');
execFileSync(process.execPath, [builder, '--win', '--config', 'electron-builder.config.ts', '--publish', 'never'], {
  stdio: 'inherit',
});
