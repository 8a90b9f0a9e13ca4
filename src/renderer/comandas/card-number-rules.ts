/** The number of a card that is known by its barcode only: CARD-00123 is card 00123. */
export function cardNumberFromCode(code: string): string {
  return (code.replace(/\D/g, '') || code.trim()).slice(0, 30);
}
