import { randomBytes, scryptSync } from 'node:crypto';

/** The salt enters as the text that is stored beside the hash. */
export function hashPassword(password: string, salt: string): string {
  return scryptSync(password, salt, 64, { N: 16384, r: 8, p: 1 }).toString('hex');
}

export function newSalt(): string {
  return randomBytes(16).toString('hex');
}
