/*
 * Builds a logged-in call for one account and company with the clock set back: a single ISO string
 * made from the given time dates the session, the view of the company's records and the offline
 * mark.
 */
import { Caller } from '../frame/caller.ts';
import type { LoggedInCall, OfflineMarks } from '../frame/resource.ts';
import type { Store } from '../frame/store.ts';
import { findAccount } from '../shell/accounts.ts';

/** Lets someone of the demonstration do something at an earlier time, by the functions that serve real calls. */
export function demoCall(
  store: Store,
  companyId: string,
  accountId: string,
  time: Date,
): LoggedInCall & { body: OfflineMarks } {
  const now = time.toISOString();
  const account = findAccount(store.everything, { id: accountId });
  if (!account) throw new Error(`The demonstration has no user ${accountId}`);
  const seen = { ultima_atividade: now, criado_em: now, atualizado_em: now };
  // Not inserted anywhere. As Caller gets no author id, the work is booked on this account.
  const sessao = { id: 'demonstracao', conta_id: accountId, dispositivo_id: '', agente: '', ...seen };
  return {
    caller: new Caller(store, account, sessao, companyId),
    company: store.company(companyId).asOf(now),
    now,
    body: { criado_em_offline: now },
  };
}
