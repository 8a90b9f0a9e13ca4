import { type ExtrasEntry, openingExtras } from './bill.ts';

/** By comanda: how many pay the cover, as counted beside the button that prints its account. */
const counted = new Map<string, number>();

export function noteGuests(comandaId: string, persons: number): void {
  counted.set(comandaId, persons);
}

export function countedGuests(comandaId: string): number {
  return counted.get(comandaId) ?? 1;
}

/** The closing begins with the cover that the guests have read on their account. */
export function extrasAsCounted(comandaId: string): ExtrasEntry {
  const persons = countedGuests(comandaId);
  return { ...openingExtras, wantsCover: persons > 0, persons: String(Math.max(1, persons)) };
}
