/** Shares that add up to the total; the first ones carry the odd centavos: 1000 in 3 is 334, 333, 333. */
export function splitCentavosEqually(total: number, shares: number): number[] {
  const share = Math.floor(total / shares);
  return Array.from({ length: Math.max(0, shares) }, (_, position) => share + (position < total % shares ? 1 : 0));
}
