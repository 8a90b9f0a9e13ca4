/** What a company's booking link opens. Amounts are in reais. */
export interface AgendaPublica {
  empresa: { nome: string; url_logo?: string | null };
  configuracoes: { mostrar_preco: boolean; agrupar_por_categoria: boolean };
  servicos: ServicoPublico[];
}

export interface ServicoPublico {
  id: string;
  nome: string;
  /** The category's name. */
  categoria?: string | null;
  tempo_estimado_minutos?: number | null;
  preco?: number | string | null;
}

export interface ProfissionalPublico {
  id: string;
  nome: string;
  /** An address that a page can show. */
  url_imagem_perfil?: string | null;
}

/** One professional on one day. Times are hh:mm, some with seconds. */
export interface HorariosOcupados {
  /** Every step of the day that is taken. */
  horarios_ocupados?: (string | null)[] | null;
  /** Closed, or the professional is away all day. */
  dia_indisponivel?: boolean;
  intervalo_minutos?: number | null;
  abertura_hora?: string | null;
  /** By then every booking must have ended. */
  fechamento_hora?: string | null;
}

export interface NovoAgendamentoPublico {
  servico_id: string;
  colaborador_id: string;
  /** yyyy-mm-dd. */
  data_agendamento: string;
  hora_agendamento_inicio: string;
  hora_agendamento_fim: string;
  cliente_nome: string;
  cliente_telefone: string;
  observacoes?: string;
  /** The same on every try of one booking. */
  offline_id: string;
}

/** A customer's own appointment. */
export interface AgendamentoCliente {
  id: string;
  status?: string | null;
  /** yyyy-mm-dd, or a time in ISO. */
  data_agendamento: string;
  hora_agendamento_inicio?: string | null;
  /** Of older records. */
  hora_agendamento?: string | null;
  cliente_nome: string;
  servico_nome?: string | null;
  colaborador_nome?: string | null;
  valor?: number | string | null;
  servico_preco?: number | string | null;
  observacoes?: string | null;
}
