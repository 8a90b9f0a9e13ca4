import { isLoggedIn } from '../../data/session/session.ts';
import { getAuthChangedEventName } from '../../data/session/session-store.ts';
import type { NfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import { createStore, type Store } from '../../shell/store.ts';
import type { Emission } from '../fiscal/emission.ts';
import type { FinishedSale } from './finished-sale-record.ts';

/** What follows one finished sale. Each has its own, so that a late answer never lands on the sale after it. */
export type FollowUp = Store<FollowUpState>;

export interface FollowUpState {
  sale: FinishedSale;
  /** Null while none is due. */
  dialog: FollowUpDialog | null;
  /** The receipt came out by itself. */
  isPrinted: boolean;
  /** The NFS-e of the sale's services; once authorised, it stays through every further try of the NFC-e. */
  nfse: Emission<NfseReceiptData> | null;
}

/** `standIn` words the toast that takes its place once the next sale has begun. */
export type FollowUpDialog =
  | { name: 'consumer' | 'success' | 'recipient' }
  | { name: 'nfce'; nfce: Emission<NfceReceiptData>; request: NfceRequest }
  /** How it stands is told by `nfse`. */
  | (NfseRequest & { name: 'nfse' })
  | { name: 'nfe'; nfe: Emission<{ chave: string }> };

export interface NfceRequest {
  /** Nobody asked for it, and nobody was asked about the consumer. */
  isAutomatic: boolean;
  issuesNfse: boolean;
}

/** For an NFS-e that no NFC-e brings along. */
export interface NfseRequest {
  isAutomatic: boolean;
  /** The goods have their NF-e already. */
  followsNfe?: boolean;
}

/** Those that have a dialog to show, in their order. */
export const dueFollowUps = createStore<readonly FollowUp[]>([]);

/** The one whose dialog is on the screen; the others wait for their turn. */
export const shownFollowUp = createStore<FollowUp | null>(null);

export function createFollowUp(sale: FinishedSale): FollowUp {
  return createStore<FollowUpState>({ sale, dialog: null, isPrinted: false, nfse: null });
}

export function changeFollowUp(followUp: FollowUp, changes: Partial<FollowUpState>): void {
  followUp.set({ ...followUp.get(), ...changes });
  const due = dueFollowUps.get();
  if (!followUp.get().dialog) {
    if (shownFollowUp.get() === followUp) shownFollowUp.set(null);
    dueFollowUps.set(due.filter((other) => other !== followUp));
  } else if (!due.includes(followUp) && isLoggedIn()) {
    dueFollowUps.set([...due, followUp]);
    window.addEventListener(getAuthChangedEventName(), forgetOnLogout);
  }
}

/** The success dialog; for a sale that names nobody, first the offer to put the consumer on the receipt. */
export function offerReceipt(followUp: FollowUp): void {
  changeFollowUp(followUp, { dialog: { name: followUp.get().sale.cliente ? 'success' : 'consumer' } });
}

export function endFollowUp(followUp: FollowUp): void {
  changeFollowUp(followUp, { dialog: null });
}

function forgetOnLogout(): void {
  if (isLoggedIn()) return;
  shownFollowUp.set(null);
  dueFollowUps.set([]);
}
