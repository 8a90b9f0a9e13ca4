import type { Records } from '../frame/records.ts';
import { findAccount } from '../shell/accounts.ts';

/** The full names of owners and staff, each looked up once. */
export function staffNames(everything: Records): (id: string | null | undefined) => string | null {
  const names = new Map<string, string | null>();
  return (id) => {
    if (!id) return null;
    if (!names.has(id)) {
      const account = findAccount(everything, { id });
      names.set(id, account ? `${account.nome} ${account.sobrenome}`.trim() : null);
    }
    return names.get(id) ?? null;
  };
}
