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

/** As an answer tells it: the times and the interval have several names. */
export type HorarioFuncionamentoRecebido = Omit<HorarioFuncionamento, 'abertura' | 'fechamento'> &
  Partial<
    Pick<HorarioFuncionamento, 'abertura' | 'fechamento'> &
      Record<'horario_inicio' | 'horario_termino' | 'abertura_hora' | 'fechamento_hora', string | null>
  > & { intervalo?: number | null; configuracoes?: { intervalo_minutos?: number | null } | null };

export function normalizeHorarioFuncionamento(received: HorarioFuncionamentoRecebido): HorarioFuncionamento {
  const { horario_inicio, abertura_hora, horario_termino, fechamento_hora, intervalo, configuracoes, ...day } =
    received;
  return {
    ...day,
    abertura: horario_inicio || day.abertura || abertura_hora || null,
    fechamento: horario_termino || day.fechamento || fechamento_hora || null,
    fechado: Boolean(day.fechado),
    intervalo_minutos: day.intervalo_minutos || configuracoes?.intervalo_minutos || intervalo || null,
  };
}
