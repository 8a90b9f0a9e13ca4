/*
 * Declares a combo and its kind; what it contains is embedded as itens, by product id and
 * quantity, without names or prices.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Combo extends StoredRecord {
  nome: string;
  descricao: string | null;
  /** In reais. */
  preco: number;
  ativo: boolean;
  delivery: boolean;
  url_imagem: string | null;
  itens: { id: string; produto_id: string; quantidade: number }[];
}

export const combos = recordKind<Combo>('produtos_combos', { search: ['nome', 'descricao'] });
