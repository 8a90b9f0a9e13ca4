import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Quarto extends StoredRecord {
  numero: string;
  nome: string | null;
  capacidade: number;
  ativo: boolean;
}

export const quartos = recordKind<Quarto>('quartos_hospedagem');
