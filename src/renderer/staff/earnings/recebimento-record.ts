/** A member's own pay. Amounts are in reais, days begin with yyyy-mm-dd. */
export interface MeusRecebimentos {
  /**
   * Still owed. `pendingFigures` adds up the first three lists and subtracts the last.
   */
  pendentes: {
    salarios: SalarioPendente[];
    comissoes_servicos: ComissaoPendente[];
    comissoes_produtos: ComissaoPendente[];
    /** Advances that will be taken off. */
    vales: ValePendente[];
  };
  recebidos: {
    salarios: SalarioRecebido[];
    comissoes: ComissaoRecebida[];
  };
}

export interface SalarioPendente {
  id: string;
  descricao: string;
  vencimento: string;
  status: string;
  valor: number;
}

export interface ComissaoPendente {
  id: string;
  item_nome: string;
  cliente_nome: string | null;
  data_referencia: string;
  valor: number;
}

export interface ValePendente {
  id: string;
  observacoes: string | null;
  data_vale: string;
  status: string;
  valor: number;
}

export interface SalarioRecebido {
  id: string;
  valor: number;
  /**
   * Null when there is no payment day; `receivedEntries` then goes by `vencimento`.
   */
  data_pagamento: string | null;
  vencimento: string;
}

/**
 * The amount is named `total_pago` here and `valor` on a salary; `receivedEntries` brings both to
 * `centavos`.
 */
export interface ComissaoRecebida {
  id: string;
  total_pago: number;
  data_pagamento: string;
}

/**
 * Goes to the server as a query parameter and also tells the two forms of the detail apart, so
 * both uses depend on this spelling.
 */
export type TipoRecebimento = 'salario' | 'comissao';

export type DetalheRecebimento =
  | { tipo: 'salario'; pagamento: { valor: number; vencimento: string; observacoes: string | null } }
  | {
      tipo: 'comissao';
      pagamento: { data_pagamento: string; total_pago: number };
      colaborador?: { nome: string; url_imagem_perfil: string | null };
      /**
       * Absent lines are treated as an empty list by the detail view.
       */
      itens?: ItemRecebido[];
    };

export interface ItemRecebido {
  id: string;
  /** "servico", "produto", "vale" or another kind. */
  tipo_item: string;
  item_nome: string;
  cliente_nome: string | null;
  valor_pago: number;
  /**
   * Null for a line without a sale, which is then shown as plain text and cannot be pressed.
   */
  venda_id: string | null;
  /**
   * Displayed for advances, in the place where other lines name the client.
   */
  observacao: string | null;
}
