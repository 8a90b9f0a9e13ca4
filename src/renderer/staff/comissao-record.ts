/** A share of what is sold up to a limit. */
export interface FaixaComissao {
  id: string;
  /** Null takes all above the range before. */
  valor_limite_centavos: number | null;
  /** Percent. */
  percentual: number;
  ativo: boolean;
}

/** A sold product or service whose commission is unpaid. */
export interface ItemComissao {
  /** The sale line's id. */
  id: string;
  venda_id: string;
  /** Of a registered service. */
  servico_id?: string | null;
  nome: string;
  descricao: string;
  /** Percent. */
  percentual: number;
  cliente_nome: string | null;
  /** yyyy-mm-dd, or a date and time. */
  data: string;
  /** The sale's payment method. */
  pagamento: string | null;
  /** The commission, in reais. */
  valor: number;
  /** The whole sale line. */
  total_centavos?: number;
}

/** The commission of a quote on which the member also worked. */
export interface ComissaoExtra {
  id: string;
  venda_id: string;
  descricao: string;
  data: string;
  /** Percent. */
  percentual: number;
  /** Reais. */
  valor: number;
}

/** A commission on all that the company sold since the start date. */
export interface ComissaoFaturamentoTotal {
  valor_comissao_centavos: number;
  faturamento_total_centavos: number;
  /** Percent. */
  percentual: number;
  /** Null is since always. */
  data_inicio: string | null;
}

/** One line of a payment. Amounts are in reais. */
export interface PagamentoComissaoItem {
  colaborador_id: string;
  empresa_id: string;
  /** The owner's user id. */
  usuario_id: string;
  /** Given by the answer to the payment's first line. */
  pagamento_id?: string;
  venda_id?: string;
  itens_venda_id?: string;
  tipo_item: 'servico' | 'produto' | 'comissao_extra' | 'faturamento_total';
  valor_original_venda: number;
  valor_comissao: number;
  /** The line's share of what is paid in the end. */
  valor_pago: number;
  status: 'pago';
  observacao: string;
}

/** What one member has to receive. */
export interface ComissaoAPagar {
  colaborador_id: string;
  nome: string;
  url_imagem_perfil: string;
  total_comissao_bruta_centavos: number;
  /** Payment fees that the member bears. */
  total_taxa_repasse_centavos: number;
  total_vales_centavos: number;
  /** Net; below zero when the advances exceed the rest. */
  total_comissao_centavos: number;
  /** The same in reais, at times as text. */
  total_comissao_reais: number | string;
  modo_comissao: string;
}

export interface ComissaoPaga {
  /** Of the payment; some answers have it only as `id`. */
  comissao_id?: string;
  id: string;
  colaborador_id: string;
  nome: string;
  url_imagem_perfil: string;
  data_pagamento: string;
  ultimo_pagamento: string;
  /** Reais. */
  total_pago: number;
  quantidade_itens: number;
}

/** One line of a registered payment. */
export interface DetalhePagamentoComissao {
  id: string;
  /** "servico", "produto", "vale" or another kind. */
  tipo_item: string;
  item_nome: string | null;
  cliente_nome: string | null;
  criado_em: string;
  forma_pagamento: string | null;
  /** The whole sale line. */
  total_item_centavos: number | null;
  /** Reais, without a sign; of an advance what was taken off. */
  valor_pago: number;
}

/** An advance paid to a member. */
export interface ValeColaborador {
  id: string;
  colaborador_id: string;
  colaborador_nome: string;
  url_imagem_perfil: string;
  valor_centavos: number;
  /** yyyy-mm-dd first. */
  data_vale: string;
  /** "ativo" is still to be taken off a payment. */
  status: 'ativo' | 'descontado';
  observacoes: string | null;
  /** The money came out of the cash drawer. */
  usou_dinheiro_caixa: boolean;
}

export interface ValePayload {
  colaborador_id: string;
  /** Reais. */
  valor: number;
  observacoes?: string;
  /** yyyy-mm-dd */
  data_vale?: string;
  usou_dinheiro_caixa: boolean;
}
