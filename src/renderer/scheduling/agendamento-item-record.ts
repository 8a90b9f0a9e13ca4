/** A line of an appointment's comanda. Amounts are in reais. */
export interface AgendamentoItem {
  id: string;
  tipo_item: 'servico' | 'produto' | 'pacote';
  /** The service or product. */
  referencia_id: string | null;
  /** Its name when the line was added. */
  descricao_snapshot: string;
  quantidade: number;
  /** Of a weighed portion, which is one unit. */
  peso_kg?: number;
  valor_unitario: number;
  /** Some answers leave it out. */
  valor_total?: number | null;
  /** From 1 on. */
  ordem: number;
  /** Who gets the commission. */
  colaborador_id: string | null;
  colaborador_nome?: string | null;
}

export interface NovoAgendamentoItem extends Omit<AgendamentoItem, 'id' | 'valor_total' | 'colaborador_nome'> {
  /** For the appointment's own service, which several devices may add at once: a comanda that has lines stays as it is. */
  somente_se_vazia?: boolean;
}

export interface ItensAgendamento {
  data: AgendamentoItem[];
  /** What the comanda costs. */
  total?: number | null;
}
