import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { buildProgram } from './build-program.ts';

if (process.platform !== 'win32') {
  console.error('O instalador só pode ser criado no Windows: rode "npm run package" lá.');
  process.exit(1);
}

await buildProgram();
const builder = join('node_modules', 'electron-builder', 'cli.js');
execFileSync(process.execPath, [builder, '--win', '--config', 'electron-builder.config.ts', '--publish', 'never'], {
  stdio: 'inherit',
});
