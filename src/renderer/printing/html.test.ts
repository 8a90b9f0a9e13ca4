/*
 * Checks escaping at both levels: in a template's own gaps, and in a whole page with its title,
 * body and QR code.
 */
import { expect, test } from 'vitest';
import { html } from './html.ts';
import { qrCode } from './qr-code.ts';
import { receiptPage } from './receipt-page.ts';

test('texts from outside stay texts, wherever they stand in a page', () => {
  // Holds all four characters that are escaped. The double quote matters in `title="..."`, where
  // it would end the attribute; the null and the `false` below must leave no trace.
  const name = '<img src=x onerror="alert(1)"> & Cia';
  const safe = '&lt;img src=x onerror=&quot;alert(1)&quot;&gt; &amp; Cia';
  const lines = [name, null].map((text) => text && html`<li title="${text}">${text}</li>`);
  expect(html`<ul>${lines}${false}</ul>`.toString()).toBe(`<ul><li title="${safe}">${safe}</li></ul>`);

  const paper = { receiptWidthMm: '80mm', printableWidthMm: '72mm', rightPaddingMm: '2mm' };
  const page = receiptPage({ title: name, paper, fontSize: 12, body: [html`<p>${name}</p>`, qrCode(name, '30mm')] });
  expect(page).not.toContain('<img');
  expect(page).toContain(`<title>${safe}</title>`);
  expect(page).toContain(`data-qr="${safe}"`);
});
