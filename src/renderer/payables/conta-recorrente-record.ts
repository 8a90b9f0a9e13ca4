import type { DadosConta } from './conta-pagar-record.ts';

/** A rule by which the server makes the same bill again. */
export interface ContaPagarRecorrente extends DadosConta {
  id: string;
  frequencia: Frequencia;
  /** Day of the month, for "mensal". */
  dia: number | string;
  /** 0 is Sunday, for "semanal". */
  dias_semana: number[] | null;
  primeira_data: string;
  /** Null runs without end. */
  fim_data: string | null;
  categoria_nome: string | null;
  fornecedor_nome: string | null;
}

export type Frequencia = 'mensal' | 'semanal' | 'anual';

export interface ContaPagarRecorrentePayload extends DadosConta {
  frequencia: Frequencia;
  /** Sent with every frequency; empty when the field was emptied. */
  dia: string;
  dias_semana: number[] | null;
  /** yyyy-mm-dd; an update sends this day's midnight in Brasília, in UTC. */
  primeira_data: string;
  fim_data: string | null;
  tipo: 'recorrente';
}
