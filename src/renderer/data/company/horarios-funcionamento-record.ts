/** When a company opens on one day of the week. */
export interface HorarioFuncionamento {
  dia_semana: 'segunda' | 'terca' | 'quarta' | 'quinta' | 'sexta' | 'sabado' | 'domingo';
  /** Time of day, such as 08:00. */
  abertura: string | null;
  /** Before the opening time, it lies on the next day. */
  fechamento: string | null;
  fechado: boolean;
  /** From one appointment to the next; the agenda's settings tell it for a day without its own. */
  intervalo_minutos?: number | null;
  empresa_id?: string;
}
