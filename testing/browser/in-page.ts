import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { rolldown } from 'rolldown';
import { keepInRun, keptInRun } from '../kept-in-run.ts';

/** Loads a file of `testing/pages` into a page, which then finds its exports in `globalThis.tested`. */
export async function loadInPage(page: Page, entry: string, options: PageOptions = {}): Promise<void> {
  const script = keptInRun(entry) ?? keepInRun(entry, await bundlePage(entry, options));
  await page.addScriptTag({ content: script.toString() });
}

interface PageOptions {
  /** Without the parts of the interface that are loaded only when they are needed, as the screens are. */
  withoutLazyParts?: boolean;
}

async function bundlePage(entry: string, { withoutLazyParts = false }: PageOptions): Promise<Buffer> {
  const leaveOut = { name: 'lazy-parts', resolveDynamicImport: (id: string) => ({ id, external: true }) };
  const bundle = await rolldown({
    input: join(import.meta.dirname, '..', 'pages', entry),
    plugins: withoutLazyParts ? [leaveOut] : [],
    platform: 'browser',
    logLevel: 'silent',
    moduleTypes: { '.svg': 'dataurl' },
    transform: { define: { 'import.meta.env': '{}', 'process.env.NODE_ENV': '"test"' } },
  });
  const { output } = await bundle.generate({ format: 'iife', name: 'tested' });
  await bundle.close();
  return Buffer.from(output[0].code);
}
