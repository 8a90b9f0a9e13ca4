import { leadingNumber } from '../data/numbers.ts';

/** What is sold and is no stock: labour, a haircut, a repair. */
export interface Servico extends ServicoPayload {
  id: string;
  /** The category's name. */
  categoria: string | null;
  /** False or absent is inactive. */
  ativo?: boolean | null;
  criado_em: string;
  atualizado_em: string;
}

export interface ServicoPayload {
  nome: string;
  descricao: string | null;
  /** Reais. */
  preco: number;
  /** A category of services. */
  categoria_id: string | null;
  /** 0 when not known. */
  tempo_estimado_minutos: number;
  /** Six digits of the national list for the NFS-e. Without it the company's own code counts. */
  codigo_tributacao_nacional: string | null;
}

export type ServicoRecebido = Omit<Servico, 'preco' | 'tempo_estimado_minutos'> & {
  preco?: number | string | null;
  tempo_estimado_minutos?: number | string | null;
};

export function normalizeServico(received: ServicoRecebido): Servico {
  return {
    ...received,
    preco: leadingNumber(received.preco) ?? 0,
    tempo_estimado_minutos: leadingNumber(received.tempo_estimado_minutos) ?? 0,
  };
}

/** The body that creates a service. */
export function toApiServico(servico: Partial<ServicoPayload>) {
  return { ...servico, preco: servico.preco ?? 0, tempo_estimado_minutos: servico.tempo_estimado_minutos ?? 0 };
}
