import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import type { HiddenPage, PagePrintJob } from './desktop-shell.ts';

/** Hidden pages live in a browser of their own that shows no window; it starts with the first one and stays. */
export class ChromiumHiddenPages {
  readonly #executablePath: string;
  readonly #printFolder: string;
  #browser: Promise<Browser> | null = null;

  constructor(executablePath: string, printFolder: string) {
    this.#executablePath = executablePath;
    this.#printFolder = printFolder;
  }

  async open(): Promise<HiddenPage> {
    this.#browser ??= chromium.launch({
      executablePath: this.#executablePath,
      chromiumSandbox: process.getuid?.() !== 0,
    });
    const page = await (await this.#browser).newPage();
    await page.addInitScript('globalThis.__name = (named) => named');
    await page.goto('about:blank');
    return {
      write: (html) => page.setContent(html, { waitUntil: 'domcontentloaded' }),
      run: (inPage, argument) => page.evaluate(`(${inPage})(${JSON.stringify(argument)})`),
      print: (job) => printToFolder(page, job, this.#printFolder),
      toPdf: () => page.pdf({ printBackground: true, preferCSSPageSize: true }),
      close: () => page.close(),
    };
  }

  async close(): Promise<void> {
    const browser = this.#browser;
    this.#browser = null;
    await (await browser)?.close();
  }
}

/** Each printed copy becomes a PDF named after its printer. */
async function printToFolder(page: Page, { printerName, copies, pageSize }: PagePrintJob, folder: string) {
  const pdf = await page.pdf({
    printBackground: true,
    ...(pageSize && { width: `${pageSize.width / 1000}mm`, height: `${pageSize.height / 1000}mm` }),
  });
  const job = `${new Date().toISOString()} ${printerName}`.replace(/[^\p{L}\p{N} .-]/gu, '-');
  await mkdir(folder, { recursive: true });
  for (let copy = 1; copy <= copies; copy++) await writeFile(join(folder, `${job} ${copy}.pdf`), pdf);
  return { ok: true, error: null };
}
