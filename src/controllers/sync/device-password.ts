import { type PayloadRow, storedValue } from '../../db/dynamic-columns.ts';
import { decryptPassword, encryptPassword } from '../autenticacao/reconnection-password.ts';

/** The table whose rows hold the unlock passwords of customers' devices. They lie in the file only enciphered. */
export const TABLE_OF_DEVICES = 'orcamentos';

/** Whatever comes is enciphered, also what looks so already: a page could have any kept password deciphered otherwise. */
export function withSealedDevicePassword(row: PayloadRow): PayloadRow {
  const senha = storedValue(row.aparelho_senha);
  return senha === null || senha === '' ? row : { ...row, aparelho_senha: encryptPassword(String(senha)) };
}

/** Without the password where the installation has other keys by now: an empty one would be saved as such. */
export function withReadableDevicePassword<Row extends { [column: string]: unknown }>(row: Row): Row {
  const { aparelho_senha, ...others } = row;
  if (typeof aparelho_senha !== 'string' || !isEnciphered(aparelho_senha)) return row;
  try {
    return { ...row, aparelho_senha: decryptPassword(aparelho_senha) };
  } catch {
    return others as Row;
  }
}

/** Rows that earlier versions stored hold the plain text. */
export function isEnciphered(text: string): boolean {
  return /^[0-9a-f]{32}:[0-9a-f]+$/.test(text);
}
