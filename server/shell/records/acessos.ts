import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** What only the login needs of an account; it has the account's id and never leaves the server. */
interface Acesso extends StoredRecord {
  senha: string;
  ultima_empresa_id: string | null;
}

export const acessos = recordKind<Acesso>('acessos');
