// Runs one of the project's commands: node scripts/run.mjs NAME. Plain JavaScript, because it also installs the packages that
// the commands themselves are written with.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
process.chdir(root);
installPackages();

const { register } = await import('tsx/esm/api');
register();
await import(`./${process.argv[2]}.ts`);

/** Installs from the lock file when something of it is missing or of another version. */
function installPackages() {
  if (packagesAreInstalled()) return;
  console.log('Instalando os pacotes do projeto...');
  execFileSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
}

function packagesAreInstalled() {
  const installed = join('node_modules', '.package-lock.json');
  if (!existsSync(installed)) return false;
  const present = readPackages(installed);
  return Object.entries(readPackages('package-lock.json')).every(
    ([path, { version, optional }]) => path === '' || optional || present[path]?.version === version,
  );
}

function readPackages(lockFile) {
  return JSON.parse(readFileSync(lockFile, 'utf8')).packages;
}
