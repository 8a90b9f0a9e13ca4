import { readdirSync, readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';

const files = ['src', 'server', 'scripts']
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((path) => `${folder}/${path}`.replaceAll('\\', '/')),
  )
  .filter((path) => /\.test\.tsx?$/.test(path));
// A mocked module would stay mocked for the files that follow in the same process.
const mocking = files.filter((path) => /\bvi\.(mock|doMock)\(/.test(readFileSync(path, 'utf8')));
const plain = files.filter((path) => !mocking.includes(path));

// Some tests start a browser or a server while the others keep the machine busy.
const settings = {
  env: {
    // An hour behind Brasília, so that a test sees the device's clock taken for the server's.
    TZ: 'America/Manaus',
    // Nothing listens there, so that a server which runs beside the tests answers none of them.
    TOLVARIN_SERVER: 'http://localhost:1',
  },
  testTimeout: 30_000,
  hookTimeout: 30_000,
  expect: { poll: { timeout: 10_000 } },
};

export default defineConfig({
  test: {
    globalSetup: 'testing/run-folder.ts',
    maxWorkers: Number(process.env.TOLVARIN_WORKERS) || undefined,
    projects: [
      { test: { ...settings, name: 'plain', include: plain, isolate: false, setupFiles: 'testing/shared-process.ts' } },
      { test: { ...settings, name: 'mocking', include: mocking } },
    ],
  },
});
