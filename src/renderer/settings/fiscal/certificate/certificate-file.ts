import { parseDateValue } from '../../../data/dates.ts';

const MOST_BYTES = 5 * 1024 * 1024;
const DAY_MS = 86_400_000;

export type FileVerdict = { valid: true } | { valid: false; error: string };

/** Only the server can open the file. */
export function validateCertificateFile({ name, size }: Pick<File, 'name' | 'size'>): FileVerdict {
  if (!/\.(pfx|p12)$/i.test(name)) return { valid: false, error: 'Arquivo deve ser .pfx ou .p12' };
  if (size > MOST_BYTES) return { valid: false, error: 'Arquivo muito grande (maximo 5MB)' };
  return { valid: true };
}

export async function readFileAsBase64(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  let binary = '';
  for (let start = 0; start < bytes.length; start += BYTES_PER_CALL) {
    binary += String.fromCharCode(...bytes.subarray(start, start + BYTES_PER_CALL));
  }
  return btoa(binary);
}

/** A whole file as the arguments of one call would overflow the stack. */
const BYTES_PER_CALL = 8192;

export function certificateValidity(validade: string | null | undefined, now: Date) {
  const expiry = parseDateValue(validade);
  if (!expiry) return { text: '', isExpired: false };
  const daysLeft = Math.ceil((expiry.getTime() - now.getTime()) / DAY_MS);
  const day = expiry.toLocaleDateString('pt-BR', { day: '2-digit', month: 'long', year: 'numeric' });
  return { text: `Válido até: ${day} — ${daysLeft} dias restantes`, isExpired: daysLeft <= 0 };
}
