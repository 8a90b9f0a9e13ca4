import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { DeliveryBagLine } from './storefront-state.ts';

const storageKey = (slug: string) => `tolvarin_delivery_sacola:${slug}`;

/** A phone drops pages that it doesn't show, and a swipe too many leaves the store: this tab finds the bag again. */
export function keepBag(slug: string, lines: readonly DeliveryBagLine[]): void {
  keepText('sessionStorage', storageKey(slug), lines.length > 0 ? JSON.stringify(lines) : '');
}

export function readBag(slug: string): readonly DeliveryBagLine[] {
  const kept = readKeptRecord('sessionStorage', storageKey(slug));
  return Array.isArray(kept) ? kept : [];
}
