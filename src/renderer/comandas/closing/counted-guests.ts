import { type ExtrasEntry, openingExtras } from './bill.ts';

/** By comanda: who pays the cover, as counted for the account that was printed here. */
const counted = new Map<string, number>();

export function noteGuests(comandaId: string, persons: number): void {
  counted.set(comandaId, persons);
}

export function countedGuests(comandaId: string): number {
  return counted.get(comandaId) ?? 1;
}

/** The closing begins with the cover that the guests have read. */
export function extrasAsPrinted(comandaId: string): ExtrasEntry {
  const persons = countedGuests(comandaId);
  return { ...openingExtras, wantsCover: persons > 0, persons: String(Math.max(1, persons)) };
}
