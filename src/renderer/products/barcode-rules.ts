/** A barcode with and without the 0 in front, which some scanners and shops leave out: all of them find the same product. */
export function barcodeSpellings(code: string): string[] {
  const digits = code.trim();
  const bare = digits.replace(/^0/, '');
  return /^\d{1,12}$/.test(bare) ? [bare, `0${bare}`] : [digits];
}

/** The other way to write a barcode; null for a code that has none. */
export function respelledBarcode(code: string): string | null {
  return barcodeSpellings(code).find((spelling) => spelling !== code.trim()) ?? null;
}

/** Whether a code that was read finds the product with this barcode. */
export function isBarcode(code: string, barcode: string | null | undefined): boolean {
  const known = writtenBarcode(barcode);
  return known !== '' && barcodeSpellings(code).includes(known);
}

/** A barcode as a scanner reads it: under the bars its digits stand in groups. */
export function withoutPrintedBlanks(code: string): string {
  return /^[\d\s]+$/.test(code) ? code.replace(/\s/g, '') : code;
}

/** For lists, notes and what they once brought: they write "SEM GTIN" and the like where there is none. */
export function writtenBarcode(text: string | null | undefined): string {
  const written = text?.trim() ?? '';
  return /\d/.test(written) ? withoutPrintedBlanks(written) : '';
}
