import type { OfflineMarks } from '../frame/resource.ts';

export interface VendaBody extends OfflineMarks {
  /** In reais. */
  total: number;
  usuario_id: string | null;
  empresa_id: string | null;
  cliente_id?: string | null;
  responsavel_venda_id?: string | null;
  orcamento_id?: string | null;
  cpf_consumidor?: string | null;
  nome_consumidor?: string | null;
  endereco_consumidor?: string | null;
  modalidade_venda?: 'varejo' | 'atacado';
  desconto_geral_centavos?: number;
  venda_ficha?: boolean;
  items: SoldLine[];
  pagamentos: SalePayment[];
}

export interface SoldLine {
  tipo: 'produto' | 'servico' | 'adicional';
  produto_id: string | null;
  servico_id?: string | null;
  produto_combo_id?: string | null;
  descricao: string;
  /** In kg for what is weighed. */
  quantidade: number;
  /** In reais, as is the total. */
  valor_unitario: number;
  total: number;
  valor_unitario_centavos: number;
  total_centavos: number;
  observacao: string | null;
  codigo_tributacao_nacional?: string | null;
  componentes: { grupo_id: string; grupo_nome: string; nome: string; preco_adicional_centavos: number }[] | null;
}

interface SalePayment {
  metodo: string;
  valor_centavos: number;
  /** Absent for "prazo". */
  recebido_centavos?: number;
  troco_centavos: number;
  parcelas?: number;
  prazo_pagamento?: string;
}

export interface AbatimentoBody {
  valor_centavos: number;
  metodo?: string;
  /** With "pagamento_misto": reais as text, by the methods' codes. */
  payment_amounts?: Record<string, string>;
  /** When what stays open is due. */
  prazo_pagamento?: string;
  /** The instalment. */
  pagamento_id?: string;
}

export interface TrocaBody {
  produto_id_novo: string;
  quantidade: number;
  valor_unitario_centavos: number;
  metodo_diferenca?: string;
  /** yyyy-mm-dd. */
  prazo_pagamento_diferenca?: string;
  forma_devolucao_diferenca?: 'credito' | 'troco';
}
