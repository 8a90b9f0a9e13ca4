import { spawn } from 'node:child_process';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';
import { provideChromium } from './chromium.ts';
import { prepareElectron } from './electron.ts';

await build({ logLevel: 'warn' });
if (!process.env.TOLVARIN_SERVER) {
  await import('../server/main.ts');
  process.env.TOLVARIN_SERVER = `http://localhost:${process.env.PORT || 3000}`;
}
process.env.TOLVARIN_DESKTOP_URL ||= pathToFileURL(resolve('dist/renderer/index.html')).href;

const electron = await prepareElectron();
if (!electron) process.env.CHROMIUM_PATH = provideChromium();
const [program, args] = electron
  ? [electron, ['.']]
  : [process.execPath, ['--import', 'tsx', join('src', 'main', 'main.ts')]];
const host = spawn(program, args, { stdio: 'inherit' });
host.on('exit', (code) => process.exit(code ?? 1));
