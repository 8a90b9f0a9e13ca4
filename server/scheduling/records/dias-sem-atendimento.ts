import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A member of staff who is away: some hours of a day, a whole day, or a span of days. */
export interface Ausencia extends StoredRecord {
  tipo: 'temporaria' | 'falta' | 'ferias';
  colaborador_id: string;
  motivo: string | null;
  /** yyyy-mm-dd; of a span its first day. */
  data: string;
  /** hh:mm, of a "temporaria". */
  horario_inicio: string | null;
  horario_termino: string | null;
  /** yyyy-mm-dd, of "ferias". */
  data_inicio: string | null;
  data_termino: string | null;
}

export interface Feriado extends StoredRecord {
  descricao: string;
  /** yyyy-mm-dd. */
  data: string;
}

export const ausencias = recordKind<Ausencia>('ausencias');

export const feriados = recordKind<Feriado>('feriados');
