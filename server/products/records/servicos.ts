/*
 * Declares the service record and its kind, searched by nome; a category that a service names in
 * categoria_id cannot be deleted.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Servico extends StoredRecord {
  nome: string;
  descricao: string | null;
  categoria_id: string | null;
  /** In reais. */
  preco: number;
  tempo_estimado_minutos: number;
  codigo_tributacao_nacional: string | null;
  ativo: boolean;
}

export const servicos = recordKind<Servico>('servicos', { search: ['nome'] });
