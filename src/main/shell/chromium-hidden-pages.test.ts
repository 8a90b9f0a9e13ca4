import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { ChromiumHiddenPages } from './chromium-hidden-pages.ts';
import { requireChromium } from './find-chromium.ts';

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-print-'));
const hiddenPages = new ChromiumHiddenPages(requireChromium(), folder);
afterAll(async () => {
  await hiddenPages.close();
  rmSync(folder, { recursive: true });
});

test('a receipt is laid out, read and printed at its paper size, without being shown', async () => {
  const page = await hiddenPages.open();
  await page.write('<style>@page { size: 58mm 100mm }</style><p style="height: 30px">Café</p>');
  const height = (selector: string) => document.querySelector(selector)?.clientHeight;
  expect(await page.run(height, 'p')).toBe(30);

  expect(pageSize(await page.toPdf())).toEqual([58, 100]);
  const job = { printerName: 'Cozinha / 1', copies: 2, pageSize: { width: 80_000, height: 200_000 } };
  expect(await page.print(job)).toEqual({ ok: true, error: null });
  const printed = readdirSync(folder);
  expect(printed).toHaveLength(2);
  expect(pageSize(readFileSync(join(folder, printed[0] ?? '')))).toEqual([80, 200]);
  await page.close();
});

/** Width and height of the first page, in millimetres. */
function pageSize(pdf: Buffer): number[] {
  const [, width, height] = /\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/.exec(pdf.toString('latin1')) ?? [];
  return [width, height].map((points) => Math.round((Number(points) / 72) * 25.4));
}
