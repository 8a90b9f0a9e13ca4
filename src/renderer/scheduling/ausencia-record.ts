/** A time in which a member of staff can't be booked. Days are yyyy-mm-dd, times hh:mm. */
export interface AusenciaColaborador {
  id: string;
  /** Some hours of a day, a whole day, or a span of days. */
  tipo: 'temporaria' | 'falta' | 'ferias';
  colaborador_id: string;
  colaborador_nome?: string | null;
  motivo: string | null;
  /** The first day of "ferias". Some answers add a time, which doesn't count. */
  data: string;
  /** Both only of "temporaria". */
  horario_inicio?: string | null;
  horario_termino?: string | null;
  /** Both only of "ferias". */
  data_inicio?: string | null;
  data_termino?: string | null;
}

export type NovaAusencia = Omit<AusenciaColaborador, 'id' | 'colaborador_nome'>;
