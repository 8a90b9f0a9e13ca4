/*
 * Defines the record kept for an owner or superadmin account and the kind through which the store
 * handles it.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** An owner; staff are in colaboradores.ts. */
export interface Usuario extends StoredRecord {
  nome: string;
  sobrenome: string;
  email: string;
  nome_usuario: string;
  cpf: string;
  papel: 'proprietario' | 'superadmin';
  ativo: boolean;
}

export const usuarios = recordKind<Usuario>('usuarios');
