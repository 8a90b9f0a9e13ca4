import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Mesa extends StoredRecord {
  numero: string;
  nome: string;
  capacidade: number;
  status: 'livre' | 'ocupada' | 'reservada' | 'manutencao';
  ativo: boolean;
  /** Four digits with which guests open the table's page. */
  codigo_acesso: string | null;
}

export const mesas = recordKind<Mesa>('mesas');
