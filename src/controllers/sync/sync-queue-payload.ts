import { decryptPassword, encryptPassword } from '../autenticacao/reconnection-password.ts';
import { isEnciphered } from './device-password.ts';

/** An owner's, which the server checks at the replay, and the one that unlocks a customer's device. */
export const QUEUED_PASSWORDS = ['senha_proprietario', 'aparelho_senha'] as const;

/** The payload's JSON text. Passwords stand in it only enciphered. */
export function writeQueuedPayload(payload: object | null | undefined): string {
  const json = JSON.stringify(payload ?? {});
  // Judged as it will be read: whatever passed for no text here would be deciphered there.
  const plain = JSON.parse(json);
  const passwords = passwordsIn(plain);
  if (passwords.length === 0) return json;
  const sealed = passwords.map(([field, password]) => [field, password && encryptPassword(password)]);
  return JSON.stringify({ ...plain, ...Object.fromEntries(sealed) });
}

export function readQueuedPayload(json: string): unknown {
  const payload = JSON.parse(json);
  for (const [field, password] of passwordsIn(payload)) {
    if (!isEnciphered(password)) continue;
    try {
      payload[field] = decryptPassword(password);
    } catch {
      // The installation has other keys by now.
      delete payload[field];
    }
  }
  return payload;
}

function passwordsIn(payload: Record<string, unknown> | null): [field: string, password: string][] {
  return QUEUED_PASSWORDS.flatMap((field) => {
    const password = payload?.[field];
    return typeof password === 'string' ? [[field, password]] : [];
  });
}
