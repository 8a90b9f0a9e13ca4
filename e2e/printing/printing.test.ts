import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { mercado } from '../../server/demo/empresas.ts';
import type { PrinterConfigPatch } from '../../src/renderer/data/company/impressao-record.ts';
import { scan } from '../../testing/browser/counter.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { pdfPageSizes } from '../../testing/browser/pdf-page-sizes.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

declare const tested: typeof import('../../testing/pages/printing-page.ts');

/** What an ESC/POS printer is told after each receipt. */
const cut = '\x1DV\x01';
const shopAndCode = /Mercado[\s\S]*https:\/\/nfce\.example\/\?p=35\|2/;

const entry = 'printing-page.ts';

test('a browser prints in a frame that stays until its dialog is closed', async ({ page }) => {
  // Stands in for the dialog, which a browser without a window doesn't have.
  await page.addInitScript(() => {
    window.print = () => {
      window.top?.dispatchEvent(new CustomEvent('printed', { detail: document.body.textContent }));
    };
  });
  await page.goto('/api/health');
  await loadInPage(page, entry);

  const printed = await page.evaluate(async () => {
    const dialog = new Promise((opened) => addEventListener('printed', opened, { once: true }));
    const missing = `<img src="${location.origin}/api/uploads/produto/nunca.png">`;
    const answer = await tested.printDocument({ html: `<p>Recibo 12</p>${missing}`, copies: 3, printerName: 'Caixa' });
    const text = ((await dialog) as CustomEvent).detail.trim();
    return { answer, text, isFocusInPage: document.activeElement === document.body };
  });
  expect(printed).toEqual({
    isFocusInPage: true,
    answer: { ok: true, source: 'browser-iframe', error: null, printerName: null },
    text: 'Recibo 12',
  });

  const frame = page.locator('iframe');
  await expect(frame).toHaveCount(1);
  await frame.evaluate((element: HTMLIFrameElement) => element.contentWindow?.dispatchEvent(new Event('afterprint')));
  await expect(frame).toHaveCount(0);

  const { caret, pause } = await page.evaluate(async () => {
    tested.rememberKeys();
    const amount = document.body.appendChild(document.createElement('input'));
    amount.value = '0,40';
    amount.focus();
    amount.onfocus = () => amount.select();
    const dialog = new Promise((opened) => addEventListener('printed', opened, { once: true }));
    const typedAt = performance.now();
    amount.dispatchEvent(new KeyboardEvent('keydown', { key: '0', bubbles: true }));
    await tested.printDocument({ html: '' });
    const pause = performance.now() - typedAt;
    await dialog;
    return { caret: amount.selectionStart, pause };
  });
  expect(pause, 'a browser drops what is typed while it prints').toBeGreaterThanOrEqual(500);
  expect(caret, 'what is typed on joins the digits before').toBe('0,40'.length);

  const printsAtOnce = () =>
    page.evaluate(() => {
      // Each key has just been pressed, and a pause would never end.
      performance.now = () => 0;
      const isPrinted = tested.printDocument({ html: '' }).then(({ ok }) => ok);
      return Promise.race([isPrinted, new Promise((late) => setTimeout(late, 1000, false))]);
    });
  // Some scanners send a second Enter.
  await scan(page, '7899990010068\n');
  expect(await printsAtOnce(), 'the next article takes longer than the printing').toBe(true);
  await page.evaluate(() => {
    const question = document.body.appendChild(document.createElement('div'));
    question.className = 'dialog-content';
    question.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    question.remove();
  });
  expect(await printsAtOnce(), 'the next article comes soon after the last dialog').toBe(true);
});

test('a browser prints no receipt beside the head of the printer', async ({ page }) => {
  await page.addInitScript(() => {
    window.print = () => undefined;
  });
  await page.emulateMedia({ media: 'print' });
  await page.goto('/api/health');
  await loadInPage(page, entry);
  await page.evaluate(async () => {
    const paper = { receiptWidthMm: '80mm', printableWidthMm: '80mm', rightPaddingMm: '0mm' };
    const body = tested.html`<main class="receipt-root">R$ 69,70</main>`;
    await tested.printDocument({ html: tested.receiptPage({ title: '', paper, fontSize: 12, body }) });
  });

  const frame = page.locator('iframe');
  const receipt = page.frameLocator('iframe').locator('.receipt-root');
  // In millimetres: the page of the driver, and where its receipt begins and ends.
  for (const [width, from, to] of [
    [80, 5, 75],
    [72, 0, 72],
    [58, 5, 53],
    [48, 0, 48],
  ]) {
    await frame.evaluate((element, millimetres) => element.style.setProperty('width', `${millimetres}mm`), width);
    const printed = await receipt.evaluate((element) => {
      const { left, right } = element.getBoundingClientRect();
      return [left, right].map((pixels) => Math.round((pixels * 25.4) / 96));
    });
    expect(printed, `on a page of ${width} mm`).toEqual([from, to]);
  }
});

test('the desktop edition prints without asking, on paper as long as the receipt', async ({ server }, {
  outputDir,
}) => {
  mkdirSync(outputDir, { recursive: true });
  const startPage = join(outputDir, 'vazia.html');
  writeFileSync(startPage, '<!doctype html>');
  const userData = join(outputDir, 'user-data');
  const { page, kill } = await startDesktopHost({ userData, server, startPage: pathToFileURL(startPage).href });
  await loadInPage(page, entry);
  await page.evaluate((companyId) => {
    localStorage.setItem('companyId', companyId);
    return tested.loginWithOfflineFallback('demo', 'demo1234').then(() => undefined);
  }, mercado);

  const print = () =>
    page.evaluate(async () => {
      const { html, repeatInPage } = tested;
      const paper = await tested.getCounterPrintContext();
      const { inPage, inRequest } = tested.placeCopies(paper.copies, tested.cutsRequestedCopies(paper.modo_conexao));
      const receipt = html`<main class="receipt-root">
        <div class="center" style="height: 100mm">${paper.company.nome_fantasia}</div>
        ${tested.qrCode('https://nfce.example/?p=35|2', '60mm')}
      </main>`;
      const document = tested.receiptPage({ title: '', paper, fontSize: 12, body: repeatInPage(receipt, inPage) });
      const pdf = await tested.saveHtmlAsPdf(document, 'Recibo 12/34');
      return { pdf: pdf.filePath, answer: await tested.printDocument({ html: document, copies: inRequest }) };
    });

  const choosePrinter = (config: PrinterConfigPatch) =>
    page.evaluate((counter) => tested.salvarConfigImpressao(counter).then(() => undefined), {
      largura_papel_mm: 80,
      quantidade_vias_cupom: 2,
      ...config,
    });

  const printer = await startRecordingPrinter();
  await choosePrinter({ modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  const onNetwork = await print();
  expect(onNetwork.answer).toMatchObject({ ok: true, printerName: `127.0.0.1:${printer.port}` });
  await expect.poll(() => printer.jobs).toHaveLength(1);
  const job = Buffer.from(printer.jobs[0] ?? '', 'hex').toString('latin1');
  expect(job.split(cut)).toEqual([expect.stringMatching(shopAndCode), expect.stringMatching(shopAndCode), '']);
  expect(pdfPageSizes(readFileSync(String(onNetwork.pdf)))).toEqual(['80x167']);
  printer.close();

  await choosePrinter({ modo_conexao: 'sistema', impressora_nome: 'impressora de recibos' });
  const onWindows = await print();
  expect(onWindows.answer).toMatchObject({ ok: true, printerName: 'Impressora de recibos' });
  expect(pdfPageSizes(readFileSync(String(onWindows.pdf)))).toEqual(['80x167', '80x167']);
  const jobs = readdirSync(join(userData, 'impressoes')).map((job) => readFileSync(join(userData, 'impressoes', job)));
  expect(jobs.map(pdfPageSizes)).toEqual([['80x167', '80x167']]);
  await kill();
});
