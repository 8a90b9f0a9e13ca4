import { defineConfig } from 'rolldown';
import { buildSettings } from './scripts/build-settings.ts';

const external = [/^electron/, 'better-sqlite3', 'serialport', 'playwright-core'];
const transform = { define: buildSettings(process.env) };

export default defineConfig([
  { input: { main: 'src/main/main.ts' }, platform: 'node', external, transform, output: { dir: 'dist/host' } },
  {
    input: { preload: 'src/ipc/preload.ts' },
    platform: 'node',
    external,
    transform,
    output: { dir: 'dist/host', format: 'cjs', entryFileNames: '[name].cjs' },
  },
]);
