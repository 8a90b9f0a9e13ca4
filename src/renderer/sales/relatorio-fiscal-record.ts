/** A fiscal note in the company's list. Times are ISO. */
export interface NotaFiscal {
  id: string;
  tipo: TipoNotaFiscal;
  numero?: number | string | null;
  /** The sale that it covers. */
  numero_venda?: number | string | null;
  /** Kind of a stand-alone note. */
  operacao?: OperacaoNotaAvulsa | null;
  status: string;
  /** Access key. */
  chave?: string | null;
  total_centavos?: number | null;
  autorizado_em?: string | null;
  criado_em: string;
  destinatario_nome?: string | null;
  nome_consumidor?: string | null;
  cpf_consumidor?: string | null;
  /** Why the tax authority refused it. */
  erro_codigo?: string | null;
  erro_mensagem?: string | null;
  /** When goods sent for repair came back. */
  retornado_em?: string | null;
}

export type TipoNotaFiscal = 'nfce' | 'nfe' | 'nfse';
export type OperacaoNotaAvulsa = 'remessa_conserto' | 'remessa_garantia' | 'devolucao_venda' | 'outra_saida';

/** One page of notes, with figures about all that match. */
export interface RelatorioFiscal {
  notas?: NotaFiscal[];
  total?: number;
  resumo?: {
    autorizadas: number;
    valor_autorizado_centavos: number;
    pendentes: number;
    canceladas: number;
    erros: number;
  };
  /** What the company issues. */
  tiposDisponiveis?: TipoNotaFiscal[];
}
