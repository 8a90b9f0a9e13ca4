import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { DeliveryBagLine } from './storefront-state.ts';
import { KEPT_FOR_MS } from './unpaid-order.ts';

const storageKey = (slug: string) => `tolvarin_delivery_sacola:${slug}`;

/** A phone drops pages that it doesn't show, and a swipe too many leaves the store: this tab finds the bag again. */
export function keepBag(slug: string, lines: readonly DeliveryBagLine[]): void {
  keepText('sessionStorage', storageKey(slug), lines.length > 0 ? JSON.stringify({ lines, em: Date.now() }) : '');
}

/** Phones keep their tabs for weeks: on another day the bag would come back at its old prices. */
export function readBag(slug: string): readonly DeliveryBagLine[] {
  const kept = readKeptRecord('sessionStorage', storageKey(slug)) as KeptBag | undefined;
  return kept && Date.now() - kept.em < KEPT_FOR_MS ? kept.lines : [];
}

interface KeptBag {
  lines: readonly DeliveryBagLine[];
  /** In milliseconds. */
  em: number;
}
