import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { rolldown } from 'rolldown';

/** Loads a file of `testing/pages` into a page, which then finds its exports in `globalThis.tested`. */
export async function loadInPage(page: Page, entry: string): Promise<void> {
  const bundle = await rolldown({
    input: join(import.meta.dirname, '..', 'pages', entry),
    platform: 'browser',
    logLevel: 'silent',
    transform: { define: { 'import.meta.env': '{}', 'process.env.NODE_ENV': '"test"' } },
  });
  const { output } = await bundle.generate({ format: 'iife', name: 'tested' });
  await bundle.close();
  await page.addScriptTag({ content: output[0].code });
}
