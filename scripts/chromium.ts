import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { findChromium, findOnPath, NO_CHROMIUM } from '../src/main/shell/find-chromium.ts';

/** The installed Chromium; on Debian, root gets it installed. */
export function provideChromium(): string {
  if (!findChromium()) installOnDebian();
  const found = findChromium();
  if (found) return found;
  console.error(NO_CHROMIUM);
  process.exit(1);
}

/** For tests of the browser edition: Chromium's headless shell, where it is installed, starts and opens pages faster. */
export function findTestBrowser(): string | undefined {
  return findOnPath(['chromium-headless-shell']) ?? findChromium() ?? undefined;
}

function installOnDebian(): void {
  if (process.env.CHROMIUM_PATH || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return;
  console.log('Instalando o Chromium...');
  const environment = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  const packages = ['chromium', 'chromium-headless-shell', 'chromium-l10n', 'fonts-liberation'];
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', ...packages]]) {
    execFileSync('apt-get', ['-qq', ...args], { stdio: ['ignore', 'ignore', 'inherit'], env: environment });
  }
}
