import { isAxiosError } from 'axios';

// A change that the server has refused for good stays queued, and every replay offers it again, but nothing waits for it. What
// the replay table marks `isSetAside`, such as the edit of a customer, is not offered again by itself: it waits for the user.

/** What the user has to hear after a replay. */
export interface Refusals {
  count: number;
  firstReason: string;
}

const ERRORS_THAT_REFUSE = 3;

/** These say "not now": the login has to be renewed, or the server is too busy. */
const passingRefusals = [401, 408, 429];

/** By the id of the queue item, since this start. */
const reasons = new Map<string, string>();
const errorsInARow = new Map<string, number>();
const told = new Set<string>();
const listeners = new Set<(refusals: Refusals) => void>();

export function isRefused(queueId: string): boolean {
  return reasons.has(queueId);
}

export function countRefused(): number {
  return reasons.size;
}

/** True when sending the same again will get the same answer. */
export function isFinalRefusal(failure: unknown): boolean {
  const status = isAxiosError(failure) ? failure.response?.status : undefined;
  return status !== undefined && status < 500 && !passingRefusals.includes(status);
}

/** A change that breaks the server, or the replay itself, again and again would keep the station from the server for ever. */
export function noteFailure(queueId: string, failure: unknown, reason: string): void {
  const isError = !isAxiosError(failure) || failure.response?.status === 500;
  const errors = isError ? (errorsInARow.get(queueId) ?? 0) + 1 : 0;
  errorsInARow.set(queueId, errors);
  if (isFinalRefusal(failure) || errors >= ERRORS_THAT_REFUSE) reasons.set(queueId, reason);
}

export function noteSent(queueId: string): void {
  reasons.delete(queueId);
  errorsInARow.delete(queueId);
}

/** The user wants it to be tried again, and to hear how that goes. */
export function forgetRefusal(queueId: string): void {
  noteSent(queueId);
  told.delete(queueId);
}

/** Tells of the refused ones among these queue items, unless the user has heard of them all. */
export function tellRefusals(queueIds: readonly string[]): void {
  const refused = queueIds.filter(isRefused);
  if (listeners.size === 0 || refused.every((id) => told.has(id))) return;
  for (const id of refused) told.add(id);
  const refusals = { count: refused.length, firstReason: reasons.get(refused[0] ?? '') ?? '' };
  for (const listener of listeners) listener(refusals);
}

export function subscribeRefusals(listener: (refusals: Refusals) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
