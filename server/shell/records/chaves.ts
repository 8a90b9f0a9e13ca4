import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Secrets that the server made for itself, new with each data folder. */
interface Chave extends StoredRecord {
  valor: string;
}

export const chaves = recordKind<Chave>('chaves');
