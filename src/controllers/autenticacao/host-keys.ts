import { randomBytes } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Secrets of this installation. What they sealed or enciphered is worth nothing under other keys. */
export interface HostKeys {
  /** Seals the stored logins. */
  AUTH_MAC_KEY: string;
  /** Signs the permission tables. */
  INTEGRITY_MAC_KEY: string;
  /** Enciphers passwords that are sent again once the server is back: 32 bytes in hexadecimal. */
  RECON_KEY: string;
}

/** What the keys need of the desktop shell. */
export interface KeyKeeper {
  folders: { userData: string };
  protect(text: string): Buffer | null;
  unprotect(data: Buffer): string;
}

let keeper: KeyKeeper | null = null;
let keys: HostKeys | null = null;

/** Says where the keys are kept and who protects them. To be called before anything uses them. */
export function openHostKeys(shell: KeyKeeper): void {
  keeper = shell;
  keys = null;
}

/** The first use on a machine makes the keys. */
export function getHostKeys(): HostKeys {
  if (keeper === null) throw new Error('As chaves desta instalação não foram abertas.');
  keys ??= readKeys(keeper) ?? createKeys(keeper);
  return keys;
}

/** Null when there are no keys yet, or none that this user of the machine can decipher. */
function readKeys(shell: KeyKeeper): HostKeys | null {
  const file = keyFile(shell);
  if (!existsSync(file)) return null;
  const data = readFileSync(file);
  try {
    const stored = JSON.parse(hasProtection(shell) ? shell.unprotect(data) : data.toString('utf8'));
    return isKeySet(stored) ? stored : null;
  } catch {
    return null;
  }
}

function createKeys(shell: KeyKeeper): HostKeys {
  const created = {
    AUTH_MAC_KEY: randomText(44),
    INTEGRITY_MAC_KEY: randomText(49),
    RECON_KEY: randomBytes(32).toString('hex'),
  };
  const text = JSON.stringify(created);
  const unfinished = `${keyFile(shell)}.novo`;
  writeFileSync(unfinished, shell.protect(text) ?? text, { mode: 0o600 });
  renameSync(unfinished, keyFile(shell));
  return created;
}

function isKeySet(stored: Partial<HostKeys> | null): stored is HostKeys {
  return (
    stored?.AUTH_MAC_KEY?.length === 44 &&
    stored.INTEGRITY_MAC_KEY?.length === 49 &&
    /^[0-9a-f]{64}$/.test(stored.RECON_KEY ?? '')
  );
}

function keyFile(shell: KeyKeeper): string {
  return join(shell.folders.userData, 'chaves-locais');
}

/** Where the shell can encipher, a readable file is not ours: whoever put it there would know the keys. */
function hasProtection(shell: KeyKeeper): boolean {
  return shell.protect('chaves') !== null;
}

function randomText(length: number): string {
  return randomBytes(length).toString('base64url').slice(0, length);
}
