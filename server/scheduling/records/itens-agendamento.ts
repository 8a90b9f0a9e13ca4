import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A line of an appointment's comanda. */
export interface ItemAgendamento extends StoredRecord {
  agendamento_id: string;
  tipo_item: 'servico' | 'produto' | 'pacote';
  /** The service or the product. */
  referencia_id: string | null;
  descricao_snapshot: string;
  quantidade: number;
  /** Of a weighed portion, which is one unit. */
  peso_kg?: number;
  /** In reais. */
  valor_unitario: number;
  ordem: number;
  /** Who earns its commission. */
  colaborador_id: string | null;
}

export const itensAgendamento = recordKind<ItemAgendamento>('itens_agendamento', { indexes: ['agendamento_id'] });
