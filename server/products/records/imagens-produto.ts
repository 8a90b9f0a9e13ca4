import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A picture beside the product's main one. */
export interface ImagemProduto extends StoredRecord {
  produto_id: string;
  url: string;
}

export const imagensProduto = recordKind<ImagemProduto>('produtos_imagens', { indexes: ['produto_id'] });
