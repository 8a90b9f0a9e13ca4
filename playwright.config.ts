import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.ts';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'dist/tests/e2e',
  fullyParallel: true,
  timeout: 90_000,
  expect: { timeout: 10_000 },
  forbidOnly: Boolean(process.env.CI),
  use: { launchOptions: { executablePath: findChromium() ?? undefined }, screenshot: 'only-on-failure' },
  reporter: [['list'], ['json', { outputFile: 'dist/tests/e2e.json' }]],
});
