import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { buildProgram } from './build-program.ts';

await buildProgram();
const builder = join('node_modules', 'electron-builder', 'cli.js');
execFileSync(process.execPath, [builder, '--win', '--config', 'electron-builder.config.ts', '--publish', 'never'], {
  stdio: 'inherit',
});
