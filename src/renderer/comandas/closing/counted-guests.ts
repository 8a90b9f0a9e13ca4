import { finiteNumber } from '../../data/numbers.ts';
import { createStore, useStore } from '../../shell/store.ts';
import type { BilledComanda } from './bill.ts';

type Counted = Pick<BilledComanda, 'id' | 'couvert_quantidade_pessoas'>;

/** By comanda: how many pay the cover, as typed on this screen, and how many its printed account named by then. */
const typedGuests = createStore<Readonly<Record<string, { persons: string; printed: number }>>>({});

export function noteGuests(comanda: Counted, persons: string): void {
  typedGuests.set({ ...typedGuests.get(), [comanda.id]: { persons, printed: printedGuests(comanda) } });
}

export function useCountedGuests(comanda: Counted): string {
  return countedGuests(useStore(typedGuests), comanda);
}

/** Those of all the comandas together. */
export function useGuestCount(comandas: readonly Counted[]): number {
  const all = useStore(typedGuests);
  return comandas.reduce((sum, comanda) => sum + guestCount(countedGuests(all, comanda)), 0);
}

/** As typed, unless another screen has printed the account since: the guests pay what they have read there. */
function countedGuests(all: ReturnType<typeof typedGuests.get>, comanda: Counted): string {
  const typed = all[comanda.id];
  const printed = printedGuests(comanda);
  if (typed && [typed.printed, guestCount(typed.persons)].includes(printed)) return typed.persons;
  return String(printed || 1);
}

/** Whoever paid at the door owes no cover, so 0 counts. */
export function guestCount(persons: string): number {
  return persons === '' ? 1 : Number(persons);
}

function printedGuests({ couvert_quantidade_pessoas }: Counted): number {
  return finiteNumber(couvert_quantidade_pessoas);
}
