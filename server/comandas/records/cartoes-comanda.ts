import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A card with a barcode that comandas are opened on. */
interface CartaoComanda extends StoredRecord {
  numero: string;
  codigo_barras: string;
  token_publico: string | null;
  usuario_id: string;
  ativo: boolean;
}

export const cartoesComanda = recordKind<CartaoComanda>('cartoes_comanda', { indexes: ['codigo_barras'] });
