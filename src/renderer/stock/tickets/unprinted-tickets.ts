import { getCompanyId } from '../../data/session/session.ts';
import type { VendaGravada } from '../../sale/venda-payload-record.ts';
import { keptList } from '../../shell/kept-list.ts';
import type { TicketLine } from './ticket-sale.ts';

export interface SoldTickets {
  /** The sale's own. */
  offlineId: string;
  numero: VendaGravada['numero_venda'] | undefined;
  lines: readonly TicketLine[];
  /** What the customer gets back of the cash. */
  trocoCentavos?: number;
  /** How many of them are out; in a browser, how many have been given to its print dialog. */
  printed?: number;
}

/** Sold on this device, until they are printed or their dialog is closed: a reload in between must not lose them. */
const unprinted = keptList<SoldTickets>(() => `fichasNaoImpressas:${getCompanyId()}`);

export const useUnprintedTickets = unprinted.useItems;

export function keepUnprinted(sold: SoldTickets): void {
  forgetUnprinted(sold);
  unprinted.change((all) => [...all, sold]);
}

export function notePrinted({ offlineId }: SoldTickets, printed: number): void {
  unprinted.change((all) => all.map((sold) => (sold.offlineId === offlineId ? { ...sold, printed } : sold)));
}

export function forgetUnprinted({ offlineId }: SoldTickets): void {
  unprinted.change((all) => all.filter((sold) => sold.offlineId !== offlineId));
}
