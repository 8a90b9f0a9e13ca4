import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { buildFolder } from './build-folder.ts';

export interface Outcome {
  passed: number;
  failed: number;
}

/** Types, lint and logic tests, side by side. */
export async function check(): Promise<Outcome> {
  const steps = [
    yesOrNo('Tipos', ['typescript/bin/tsc', '--noEmit']),
    yesOrNo('Estilo', ['@biomejs/biome/bin/biome', 'check', '--error-on-warnings']),
    logicTests(),
  ];
  return sum(await Promise.all(steps));
}

export async function browserTests(folders: string[] = []): Promise<Outcome> {
  const report = freshReport('e2e.json');
  const { ok } = await run(['@playwright/test/cli.js', 'test', ...folders], 'inherit');
  return counted(report, ok, ({ stats }) => ({ passed: stats.expected + stats.flaky, failed: stats.unexpected }));
}

export function sum(outcomes: Outcome[]): Outcome {
  return outcomes.reduce((a, b) => ({ passed: a.passed + b.passed, failed: a.failed + b.failed }));
}

/** Prints the closing line and ends with its exit code, once whoever reads through a pipe has got it all. */
export function finish({ passed, failed }: Outcome): void {
  process.stdout.write(`\n${passed} passed, ${failed} failed\n`, () => process.exit(failed > 0 ? 1 : 0));
}

async function yesOrNo(name: string, command: string[]): Promise<Outcome> {
  const { ok, output } = await run(command, 'pipe');
  console.log(ok ? `${name}: em ordem` : `${name}:\n${output}`);
  return { passed: Number(ok), failed: Number(!ok) };
}

export async function logicTests(folders: string[] = []): Promise<Outcome> {
  const report = freshReport('logic.json');
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`];
  const chosen = folders.length > 0 ? ['--passWithNoTests', ...folders] : [];
  const { ok, output } = await run(['vitest/vitest.mjs', 'run', ...reporters, ...chosen], 'pipe');
  console.log(output);
  return counted(report, ok, ({ numPassedTests, numFailedTests }) => ({
    passed: numPassedTests,
    failed: numFailedTests,
  }));
}

function freshReport(name: string): string {
  const path = buildFolder('tests', name);
  rmSync(path, { force: true });
  return path;
}

/** A runner that ends badly without a failed test (a file that doesn't load) counts as one failure. */
// biome-ignore lint/suspicious/noExplicitAny: each runner writes its own report.
function counted(report: string, ok: boolean, read: (report: any) => Outcome): Outcome {
  const outcome = existsSync(report) ? read(JSON.parse(readFileSync(report, 'utf8'))) : { passed: 0, failed: 0 };
  return ok ? outcome : { ...outcome, failed: Math.max(1, outcome.failed) };
}

function run([script = '', ...args]: string[], output: 'inherit' | 'pipe'): Promise<{ ok: boolean; output: string }> {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, [join('node_modules', script), ...args], {
      stdio: ['ignore', output, output],
    });
    let printed = '';
    for (const stream of [child.stdout, child.stderr]) stream?.on('data', (part) => (printed += part));
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output: printed }));
  });
}
