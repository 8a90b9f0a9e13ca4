/*
 * Stored kind for the models that contracts are written from, each with its template text,
 * searchable by name.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface ModeloContrato extends StoredRecord {
  nome: string;
  tipo: string;
  descricao: string | null;
  texto_template: string;
  ativo: boolean;
}

export const modelosContrato = recordKind<ModeloContrato>('modelos_contrato', { search: ['nome'] });
