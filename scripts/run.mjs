// Runs one of the project's commands: node scripts/run.mjs NAME. Plain JavaScript, because it also installs the packages that
// the commands themselves are written with.
import { execSync } from 'node:child_process';
import { existsSync, readFileSync, realpathSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

// Named as on the disk: Windows opens the folder under other names as well (in small letters, through a drive made by SUBST),
// but the build would take it for another one. Only a network drive keeps its letter: Windows' shell can't work without one.
const root = dirname(dirname(fileURLToPath(import.meta.url)));
const onDisk = realpathSync.native(root);
process.chdir(onDisk.startsWith('\\\\') ? root : onDisk);
installPackages();

const { register } = await import('tsx/esm/api');
register();
await import(`./${process.argv[2]}.ts`);

/** Installs from the lock file when something of it is missing or of another version. */
function installPackages() {
  if (packagesAreInstalled()) return;
  console.log('Instalando os pacotes do projeto...');
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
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
