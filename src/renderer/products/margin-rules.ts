/** In percent of the cost; null without one. */
export function marginOf(price: number, cost: number | null): number | null {
  return cost !== null && cost > 0 ? ((price - cost) * 100) / cost : null;
}

/** As a form shows it, to two places; empty without a price, too. */
export function marginText(price: number | null, cost: number | null): string {
  const margin = price ? marginOf(price, cost) : null;
  return margin === null ? '' : (Math.round(margin * 100) / 100).toFixed(2);
}
