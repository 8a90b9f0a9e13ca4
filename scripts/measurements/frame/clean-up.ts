import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const steps: (() => unknown)[] = [];

/** Done when the area's measurements end, well or badly; what was begun last ends first. */
export function atEnd(step: () => unknown): void {
  steps.unshift(step);
}

export function scratchFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'tolvarin-measure-'));
  atEnd(() => rmSync(folder, { recursive: true, maxRetries: 5 }));
  return folder;
}

export async function cleanUp(): Promise<void> {
  for (const step of steps.splice(0)) await step();
}
