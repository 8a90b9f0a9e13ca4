/**
 * The same barcode with or without the 0 in front, which some scanners and shops leave out; null for a code that has no
 * such spelling.
 */
export function respelledBarcode(code: string): string | null {
  const digits = code.trim();
  if (/^0\d{12}$/.test(digits)) return digits.slice(1);
  return /^\d{1,12}$/.test(digits) ? `0${digits}` : null;
}

/** Whether a code that was read finds the product with this barcode. */
export function isBarcode(code: string, barcode: string | null | undefined): boolean {
  const known = barcode?.trim();
  return Boolean(known) && (known === code.trim() || known === respelledBarcode(code));
}
