import type { AparelhoRegistrado } from './aparelho-record.ts';
import type { EmpresaEmitente, TipoDescontoItem, TipoItemOrcamento } from './orcamento-record.ts';

/** A job for a customer. Texts may be empty. */
export interface OrdemServico extends AparelhoRegistrado, EmpresaEmitente {
  id: string;
  numero: string;
  status: OrdemServicoStatus;
  /** "media" when absent. */
  prioridade: OrdemServicoPrioridade | null;

  cliente_id: string | null;
  cliente_nome: string | null;
  cliente_cpf_cnpj: string | null;
  cliente_telefone: string | null;
  cliente_email: string | null;
  /** In one line. */
  cliente_endereco: string | null;
  /** Who is responsible. */
  colaborador_id: string | null;
  colaborador_nome: string | null;

  /** As in `Orcamento`. */
  criado_em: string;
  atualizado_em: string;
  /** The deadline, a calendar day; a time that comes with it doesn't count. */
  prazo_entrega: string | null;
  veiculo_nome: string | null;
  veiculo_placa: string | null;
  veiculo_cor: string | null;
  diagnostico: string | null;
  forma_pagamento_nome: string | null;
  parcelas: number | null;
  desconto_geral_centavos: number | null;
  valor_total_centavos: number;
  /** The sale that billed it. */
  venda_id: string | null;
  /** Printed for the customer. */
  observacoes: string | null;
  /** Never printed. */
  observacoes_internas: string | null;
  /** Lists may leave them out. */
  itens?: ItemOrdemServicoSalvo[];
}

/** "concluida" and "cancelada" are final. */
export type OrdemServicoStatus = 'aberta' | 'andamento' | 'pausada' | 'concluida' | 'cancelada';
export type OrdemServicoPrioridade = 'baixa' | 'media' | 'alta' | 'urgente';

export interface ItemOrdemServicoSalvo extends ItemOrdemServico {
  id: string;
  total_centavos: number;
}

/** A line as the form sends it. */
export interface ItemOrdemServico {
  produto_id?: string | null;
  servico_id?: string | null;
  tipo: TipoItemOrcamento;
  descricao: string;
  quantidade: number;
  preco_unitario_centavos: number;
  /** Of the whole line. */
  desconto_centavos: number;
  desconto_tipo: TipoDescontoItem;
  desconto_percentual?: number | null;
}

/** What the form sends; what is empty is left out. */
export interface NovaOrdemServico extends AparelhoRegistrado {
  cliente_id: string;
  colaborador_id?: string;
  veiculo_nome?: string;
  veiculo_placa?: string;
  veiculo_cor?: string;
  status: OrdemServicoStatus;
  prioridade: OrdemServicoPrioridade;
  /** yyyy-mm-dd. */
  prazo_entrega?: string;
  observacoes?: string;
  observacoes_internas?: string;
  desconto_geral_centavos: number;
  itens: ItemOrdemServico[];
}

/** Only what changes. A field that was emptied goes as null, or it would stay as it was. */
export type OrdemServicoEdicao = { [Field in keyof NovaOrdemServico]?: NovaOrdemServico[Field] | null } & {
  venda_id?: string;
};

export interface OrdemServicoListaPaginada {
  data: OrdemServico[];
  pagination: { total: number; totalPages: number };
}
