import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { inflateSync } from 'node:zlib';
import { afterAll, expect, test, vi } from 'vitest';
import { ChromiumHiddenPages } from '../../main/shell/chromium-hidden-pages.ts';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import { requireChromium } from '../../main/shell/find-chromium.ts';
import { sanitizePdfFileName, savePdfFromBuffer, savePdfFromHtml } from './save-pdf.ts';

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-pdf-'));
const hiddenPages = new ChromiumHiddenPages(requireChromium(), folder);
const chooseSavePath = vi.fn<DesktopShell['chooseSavePath']>(async ({ defaultName }) => join(folder, defaultName));
const shell = { chooseSavePath, openHiddenPage: () => hiddenPages.open() } as Partial<DesktopShell> as DesktopShell;

afterAll(async () => {
  await hiddenPages.close();
  rmSync(folder, { recursive: true });
});

test('a quote with large pictures is saved at the page size of its styles', async () => {
  const picture = `<svg xmlns="http://www.w3.org/2000/svg"><!--${'x'.repeat(3_000_000)}--></svg>`;
  const html = `<style>@page { size: 148mm 210mm }</style><p>Orçamento 12: R$ 1.234,50</p>
    <img src="data:image/svg+xml,${encodeURIComponent(picture)}">`;
  const filePath = join(folder, 'Orçamento 12-34.pdf');
  expect(await savePdfFromHtml(shell, { html, defaultFileName: 'Orçamento 12/34' })).toEqual({
    ok: true,
    canceled: false,
    filePath,
    error: null,
  });
  const pdf = readFileSync(filePath, 'latin1');
  const [, width, height] = /\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/.exec(pdf) ?? [];
  expect([width, height].map((points) => Math.round((Number(points) / 72) * 25.4))).toEqual([148, 210]);
  expect(textOf(pdf)).toBe('Orçamento 12: R$ 1.234,50');
});

test('a PDF made elsewhere is saved as it is, unless the person cancels', async () => {
  const document = { base64: Buffer.from('%PDF-1.4 nota').toString('base64'), defaultFileName: 'DANFE.PDF' };
  const { filePath } = await savePdfFromBuffer(shell, document);
  expect(readFileSync(filePath ?? '', 'utf8')).toBe('%PDF-1.4 nota');

  chooseSavePath.mockResolvedValueOnce(null);
  expect(await savePdfFromBuffer(shell, document)).toEqual({ ok: true, canceled: true, filePath: null, error: null });
  chooseSavePath.mockResolvedValueOnce(join(folder, 'sem-pasta', 'nota.pdf'));
  expect(await savePdfFromBuffer(shell, document)).toMatchObject({
    ok: false,
    error: expect.stringContaining('ENOENT'),
  });
});

test.each([
  ['Recibo 12/34', 'Recibo 12-34.pdf'],
  [' Nota:  "A"  ', 'Nota- -A-.pdf'],
  ['DANFE.PDF', 'DANFE.PDF'],
  [undefined, 'documento.pdf'],
])('the file name %s becomes %s', (name, fileName) => {
  expect(sanitizePdfFileName(name)).toBe(fileName);
});

/** The text of a page with one font, whose characters the PDF writes as numbers beside a table of what they mean. */
function textOf(pdf: string): string {
  const streams = [...pdf.matchAll(/FlateDecode.*?stream\r?\n(.*?)endstream/gs)].map(([, stream = '']) =>
    inflateSync(Buffer.from(stream, 'latin1')).toString('latin1'),
  );
  const meanings = new Map<number, number>();
  for (const [, first = '', last = '', meaning = ''] of streams.join('').matchAll(/^<(\w+)> (?:<(\w+)> )?<(\w+)>$/gm)) {
    const start = parseInt(first, 16);
    for (let number = start; number <= parseInt(last || first, 16); number++) {
      meanings.set(number, parseInt(meaning, 16) + number - start);
    }
  }
  const written = streams.flatMap((stream) => [...stream.matchAll(/<(\w+)> Tj/g)]).map(([, numbers = '']) => numbers);
  return written
    .join('')
    .replace(/.{4}/g, (number) => String.fromCharCode(meanings.get(parseInt(number, 16)) ?? 0xfffd));
}
