/*
 * Stores the instalments of a salary, each as a record of one member.
 */
import type { ParcelaSalario } from '../../../src/renderer/staff/colaborador-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export const parcelasSalario = recordKind<ParcelaSalario & StoredRecord & { colaborador_id: string }>(
  'parcelas_salario',
);
