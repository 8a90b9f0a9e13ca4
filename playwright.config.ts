import { defineConfig } from '@playwright/test';
import { buildFolder } from './scripts/build-folder.ts';
import { findTestBrowser } from './scripts/chromium.ts';

// Servers, hosts and browsers stand in Brazil, whatever day it is on this machine.
process.env.TZ = 'America/Sao_Paulo';

export default defineConfig({
  testDir: 'e2e',
  outputDir: buildFolder('tests', 'e2e'),
  globalSetup: './testing/browser/set-up-run.ts',
  fullyParallel: true,
  workers: Number(process.env.TOLVARIN_WORKERS) || undefined,
  timeout: 90_000,
  expect: { timeout: 20_000 },
  // A test that needs its second try is listed as flaky.
  retries: process.env.CI ? 1 : 0,
  forbidOnly: Boolean(process.env.CI),
  use: {
    launchOptions: { executablePath: findTestBrowser() },
    // Browsers on Windows don't read TZ.
    timezoneId: process.env.TZ,
    screenshot: 'only-on-failure',
    // Else a click on what never comes would be told only when the whole test's time is over, and not where.
    actionTimeout: 60_000,
    navigationTimeout: 60_000,
  },
  reporter: [['list'], ['json', { outputFile: buildFolder('tests', 'e2e.json') }]],
});
