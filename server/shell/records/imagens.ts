/*
 * Declares the record that keeps an uploaded picture's content as text beside its type.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** An uploaded picture. */
interface Imagem extends StoredRecord {
  tipo: string;
  content_type: string;
  /** In Base64. */
  conteudo: string;
}

export const imagens = recordKind<Imagem>('imagens');
