import { getConfigLocal, setConfigLocal } from '../sync/config-local.ts';
import { lastUserId } from './last-login.ts';
import { PASSWORD_KEY_PREFIX } from './login-secrets.ts';
import { decryptPassword, encryptPassword } from './reconnection-password.ts';

/** Identifier and password of the last login on this machine. Null for any other user, and when they can't be had. */
export function getCredenciaisReconexao({ userId }: { userId?: string | null } = {}): {
  identifier: string;
  password: string;
} | null {
  if (!userId || userId !== lastUserId()) return null;
  const identifier = getConfigLocal({ chave: identifierKey(userId) });
  const password = getConfigLocal({ chave: passwordKey(userId) });
  console.log('[getCredenciaisReconexao] userId:', userId);
  console.log(
    '[getCredenciaisReconexao] identifier:',
    identifier || 'AUSENTE',
    '| password:',
    password ? 'PRESENTE' : 'AUSENTE',
  );
  if (!identifier || !password) return null;
  try {
    return { identifier, password: decryptPassword(password) };
  } catch {
    return null;
  }
}

/** Keeps what the interface needs to log in again by itself once the server is back. */
export function keepReconnectionCredentials(userId: string, identifier: string, password: string): void {
  setConfigLocal({ chave: identifierKey(userId), valor: identifier });
  setConfigLocal({ chave: passwordKey(userId), valor: encryptPassword(password) });
}

function identifierKey(userId: string): string {
  return `recon_identifier:${userId}`;
}

function passwordKey(userId: string): string {
  return `${PASSWORD_KEY_PREFIX}${userId}`;
}
