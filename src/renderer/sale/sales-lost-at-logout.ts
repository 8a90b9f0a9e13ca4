import { getStoredUser } from '../data/session/session.ts';
import { isKeptElsewhere } from './pre-sales/kept-elsewhere.ts';
import { outlivesLogout, RASCUNHO_KEYS } from './unfinished-sale-record.ts';

/** The ids of the companies on whose counter a sale stands that a logout cancels. */
export function companiesLosingSale(): string[] {
  return Object.keys(localStorage)
    .filter((key) => key.startsWith(RASCUNHO_KEYS) && isLost(localStorage.getItem(key)))
    .map((key) => key.slice(RASCUNHO_KEYS.length));
}

function isLost(stored: string | null): boolean {
  try {
    return !outlivesLogout(stored, getStoredUser()?.id ?? null) && !isKeptElsewhere(JSON.parse(String(stored)));
  } catch {
    // A damaged one is lost already, and must keep nobody here.
    return false;
  }
}
