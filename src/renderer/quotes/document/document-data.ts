import type { AparelhoChecklistItem } from '../aparelho-record.ts';
import type { EmpresaEmitente, ItemOrcamento, TipoItemOrcamento } from '../orcamento-record.ts';
import type { QuoteTotals } from '../pricing/quote-pricing-rules.ts';

/** A quote or a service order as its sheet shows it. It has no place for internal notes or a device's password. */
export interface OrcamentoDocumentData {
  tipo: 'orcamento' | 'ordem_servico';
  numero: string;
  cliente: OrcamentoDocumentCustomer;
  empresa: EmpresaEmitente;
  itens: readonly OrcamentoDocumentItem[];
  totais: QuoteTotals;
  /** Of a quote, yyyy-mm-dd. */
  validade?: string;
  /** Of a service order, yyyy-mm-dd. */
  prazoEntrega?: string;
  observacoes?: string | null;
  /** As `paymentText` writes it. */
  pagamento?: string;
  observacoesPagamento?: string | null;
  veiculo?: OrcamentoDocumentVehicle;
  aparelhoModelo?: string;
  aparelhoChecklist?: readonly AparelhoChecklistItem[];
  dataCriacao?: string | null;
}

export interface OrcamentoDocumentCustomer {
  nome?: string | null;
  telefone?: string | null;
  cpfCnpj?: string | null;
  email?: string | null;
  /** The street, or a whole address in one line. */
  endereco?: string | null;
  numero?: string | null;
  complemento?: string | null;
  bairro?: string | null;
  cidade?: string | null;
  estado?: string | null;
  cep?: string | null;
}

export interface OrcamentoDocumentItem
  extends Pick<ItemOrcamento, 'descricao' | 'quantidade' | 'preco_unitario_centavos' | 'desconto_centavos'> {
  tipo: TipoItemOrcamento;
  /** Printed below a product. */
  codigo?: string | null;
  unidade?: string | null;
}

export interface OrcamentoDocumentVehicle {
  nome?: string | null;
  cor?: string | null;
  placa?: string | null;
  km?: number | null;
  ano?: number | null;
}
