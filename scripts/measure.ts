import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { availableParallelism, loadavg } from 'node:os';
import { basename, join } from 'node:path';
import { commandArguments } from './command-arguments.ts';

// npm run measure [area…] [-- --desktop]: how long people wait in a large shop. Each file of measurements/ is an area.
const folder = join(import.meta.dirname, 'measurements');
const measured = readdirSync(folder).flatMap((file) => (file.endsWith('.ts') ? basename(file, '.ts') : []));
const { areas, options } = commandArguments(measured);

for (const area of areas.length > 0 ? areas : measured) {
  console.log(`\n=== ${area}`);
  // An area may take the process's globals and local database for itself.
  const command = ['--import', 'tsx', join(folder, 'frame', 'measure-area.ts'), area, ...options];
  if (spawnSync(process.execPath, command, { stdio: 'inherit' }).status !== 0) process.exitCode = 1;
}
const [load = 0] = loadavg();
// Windows always tells 0.
if (load > 0) console.log(`\nCarga da máquina: ${load.toFixed(1)} em ${availableParallelism()} núcleos`);
