/*
 * Stores working hours, one record for a member and a day of the week.
 */
import type { HorarioTrabalho } from '../../../src/renderer/staff/horario-trabalho-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export const horariosTrabalho = recordKind<HorarioTrabalho & StoredRecord & { colaborador_id: string }>(
  'horarios_trabalho',
);
