/*
 * Declares the category record and its kind, searched by descricao; products and services point at
 * it through categoria_id.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Categoria extends StoredRecord {
  descricao: string;
  tipo: 'produto' | 'servico' | 'contas_pagar';
  url_imagem: string | null;
  /** Place in the delivery menu, 1 to 20. */
  ordem_delivery: number | null;
}

export const categorias = recordKind<Categoria>('categorias', { search: ['descricao'] });
