import { decryptPassword, encryptPassword } from '../autenticacao/reconnection-password.ts';

/** The payload's JSON text. An owner's password, which the server checks at the replay, stands in it only enciphered. */
export function writeQueuedPayload(payload: object | null | undefined): string {
  const json = JSON.stringify(payload ?? {});
  // Judged as it will be read: whatever passed for no text here would be deciphered there.
  const plain = JSON.parse(json);
  const password = ownerPassword(plain);
  if (typeof password !== 'string') return json;
  return JSON.stringify({ ...plain, senha_proprietario: encryptPassword(password) });
}

export function readQueuedPayload(json: string): unknown {
  const payload = JSON.parse(json);
  const password = ownerPassword(payload);
  if (typeof password !== 'string' || !enciphered.test(password)) return payload;
  const { senha_proprietario: _, ...others } = payload;
  try {
    return { ...others, senha_proprietario: decryptPassword(password) };
  } catch {
    // The installation has other keys by now.
    return others;
  }
}

const enciphered = /^[0-9a-f]{32}:[0-9a-f]+$/;

function ownerPassword(payload: { senha_proprietario?: unknown } | null | undefined): unknown {
  return payload?.senha_proprietario;
}
