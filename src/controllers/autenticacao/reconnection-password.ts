import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { getHostKeys } from './host-keys.ts';

/** Enciphers a password that the server will need again: the vector, a colon and the ciphertext, in hexadecimal. */
export function encryptPassword(password: string): string {
  const vector = randomBytes(16);
  const cipher = createCipheriv('aes-256-cbc', reconnectionKey(), vector);
  return `${vector.toString('hex')}:${cipher.update(password, 'utf8', 'hex')}${cipher.final('hex')}`;
}

/** Fails for a text that is damaged or was enciphered under another key. */
export function decryptPassword(stored: string): string {
  const [vector = '', ciphertext = ''] = stored.split(':');
  const decipher = createDecipheriv('aes-256-cbc', reconnectionKey(), Buffer.from(vector, 'hex'));
  const password = Buffer.concat([decipher.update(ciphertext, 'hex'), decipher.final()]);
  // Now and then another key yields well-padded bytes, which are no text then.
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(password);
}

function reconnectionKey(): Buffer {
  return Buffer.from(getHostKeys().RECON_KEY, 'hex');
}
