/*
 * Derives salted scrypt hashes for storing, and checks a password by deriving again with the
 * stored salt.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/**
 * Stored hashes depend on it: timingSafeEqual throws when the two lengths differ.
 */
const LENGTH = 32;

/** Salt and hash, joined by a colon. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('base64')}:${scryptSync(password, salt, LENGTH).toString('base64')}`;
}

export function passwordMatches(password: string, stored: string): boolean {
  const [salt = '', hash = ''] = stored.split(':');
  const given = scryptSync(password, Buffer.from(salt, 'base64'), LENGTH);
  return timingSafeEqual(given, Buffer.from(hash, 'base64'));
}
