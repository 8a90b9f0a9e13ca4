import { getConfigLocal, setConfigLocal } from '../sync/config-local.ts';

/** The server also takes a staff member's user name, and anybody's CPF, which the stored logins don't hold. */
export function rememberIdentifier(identifier: string, userId: string): void {
  setConfigLocal({ chave: keyOf(identifier), valor: userId });
}

/** Whom the server last let in under this identifier. */
export function userIdByIdentifier(identifier: string): string | null {
  return getConfigLocal({ chave: keyOf(identifier) });
}

/** A CPF counts the same with and without its punctuation. */
function keyOf(identifier: string): string {
  const digits = identifier.replace(/[.-]/g, '');
  return `login_identifier:${/^\d{11}$/.test(digits) ? digits : identifier}`;
}
