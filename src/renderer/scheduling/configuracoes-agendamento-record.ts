export interface ConfiguracoesAgendamento {
  /** Minutes from one bookable start to the next. */
  intervalo_minutos: number;
  /** On the public booking page, as the next one. */
  mostrar_preco: boolean;
  agrupar_por_categoria: boolean;
  /** Whose appointments a member of staff sees. */
  colaborador_ver_agendamentos: 'proprio' | 'todos';
  /** The end of the public booking address. */
  link_agendamento: string;
  link_ativado: boolean;
}

export function normalizeConfiguracoesAgendamento(
  answer?: Partial<ConfiguracoesAgendamento> | null,
): ConfiguracoesAgendamento {
  return {
    intervalo_minutos: answer?.intervalo_minutos || 30,
    mostrar_preco: answer?.mostrar_preco ?? true,
    agrupar_por_categoria: answer?.agrupar_por_categoria ?? false,
    colaborador_ver_agendamentos: answer?.colaborador_ver_agendamentos ?? 'proprio',
    link_agendamento: answer?.link_agendamento ?? '',
    link_ativado: answer?.link_ativado ?? false,
  };
}
