/** When a company opens on one day of the week. */
export interface HorarioFuncionamento {
  dia_semana: 'segunda' | 'terca' | 'quarta' | 'quinta' | 'sexta' | 'sabado' | 'domingo';
  /** Time of day, such as 08:00. */
  abertura: string | null;
  /** Before the opening time, it lies on the next day. */
  fechamento: string | null;
  fechado: boolean;
  empresa_id?: string;
}
