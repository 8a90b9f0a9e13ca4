/*
 * Checks that the keys made at the first use are found again after a reopening, and that another
 * user of the machine gets new ones.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { getHostKeys, type KeyKeeper, openHostKeys } from './host-keys.ts';

let userData: string;

beforeEach(() => {
  userData = mkdtempSync(join(tmpdir(), 'tolvarin-keys-'));
});

afterEach(() => rmSync(userData, { recursive: true }));

test.each([
  ['a shell that enciphers', () => shellOf('ana')],
  ['a shell without encryption', () => ({ ...shellOf('ana'), protect: () => null })],
])('%s keeps the keys of the first use', (_shell, shell) => {
  openHostKeys(shell());
  const keys = getHostKeys();
  expect(keys).toEqual({
    AUTH_MAC_KEY: expect.stringMatching(/^.{44}$/),
    INTEGRITY_MAC_KEY: expect.stringMatching(/^.{49}$/),
    RECON_KEY: expect.stringMatching(/^[0-9a-f]{64}$/),
  });
  // Opening drops the keys held in memory, so the second call has to read them from the file.
  openHostKeys(shell());
  expect(getHostKeys()).toEqual(keys);
});

test('keys that this user can not decipher are replaced, and never lie in the clear', () => {
  openHostKeys(shellOf('ana'));
  const keys = getHostKeys();
  expect(readFileSync(join(userData, 'chaves-locais'), 'utf8')).not.toContain(keys.RECON_KEY);

  openHostKeys(shellOf('rui'));
  expect(getHostKeys().RECON_KEY).not.toBe(keys.RECON_KEY);
});

/** Enciphers, after a fashion, for one user. */
function shellOf(user: string): KeyKeeper {
  return {
    folders: { userData },
    // The text is JSON and full of colons. Base64 has none, so `unprotect` can split at the one
    // after the user.
    protect: (text) => Buffer.from(`${user}:${Buffer.from(text).toString('base64')}`),
    unprotect: (data) => {
      const [owner, text = ''] = data.toString().split(':');
      // `readKeys` catches this and answers null, upon which `getHostKeys` makes new keys over the
      // old file.
      if (owner !== user) throw new Error('Not enciphered by this user.');
      return Buffer.from(text, 'base64').toString();
    },
  };
}
