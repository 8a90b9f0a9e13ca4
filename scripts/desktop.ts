import { spawn } from 'node:child_process';
import { pathToFileURL } from 'node:url';
import { buildFolder } from './build-folder.ts';
import { buildProgram } from './build-program.ts';
import { provideChromium } from './chromium.ts';
import { prepareElectron } from './electron.ts';

await buildProgram();
if (!process.env.TOLVARIN_SERVER) {
  await import('../server/main.ts');
  process.env.TOLVARIN_SERVER = `http://localhost:${process.env.PORT || 3000}`;
}
process.env.TOLVARIN_DESKTOP_URL ||= pathToFileURL(buildFolder('renderer', 'index.html')).href;

const electron = await prepareElectron();
if (!electron) process.env.CHROMIUM_PATH = provideChromium();
const [program, args] = electron ? [electron, ['.']] : [process.execPath, [buildFolder('host', 'main.js')]];
const host = spawn(program, args, { stdio: 'inherit' });
host.on('exit', (code) => process.exit(code ?? 1));
