import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A company's online catalogue. */
interface Catalogo extends StoredRecord {
  catalogo_ativo: boolean;
  /** Its own part of the catalogue's address. */
  slug_catalogo: string;
}

export const catalogos = recordKind<Catalogo>('catalogos');
