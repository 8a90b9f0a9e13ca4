/** The clauses that contracts of one kind are written from. */
export interface ModeloContrato extends ModeloContratoPayload {
  id: string;
  criado_em: string;
  atualizado_em: string;
}

export interface ModeloContratoPayload {
  nome: string;
  /** A code of `CONTRACT_TYPES`. */
  tipo: string;
  descricao: string | null;
  /** With markers such as {{cliente_nome}}. */
  texto_template: string;
  /** Only active models are offered for new contracts. */
  ativo: boolean;
}

export type ModeloContratoRecebido = Pick<ModeloContrato, 'id' | 'nome' | 'criado_em' | 'atualizado_em'> & {
  [Field in 'tipo' | 'descricao' | 'texto_template' | 'ativo']?: ModeloContrato[Field] | null;
};

export function normalizeModeloContrato(received: ModeloContratoRecebido): ModeloContrato {
  return {
    ...received,
    tipo: received.tipo || 'locacao',
    descricao: received.descricao ?? null,
    texto_template: received.texto_template ?? '',
    ativo: received.ativo !== false,
  };
}
