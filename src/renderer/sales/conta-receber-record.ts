import type { StatusPagamento } from './venda-record.ts';

/** A customer's sale with something open; amounts in reais. */
export interface VendaPendente {
  id: string;
  numero_venda: number | string;
  clienteId: string;
  /** The contract that the sale belongs to, under either name. */
  contratoId?: string | null;
  contrato_id?: string | null;
  valorTotal: number;
  /** What is open, late interest and fine included. */
  valorPendente: number;
  /** The same without them. */
  valorPendenteOriginal: number;
  valorJuros: number;
  valorMulta: number;
  /** Beyond the days of grace. */
  diasAtraso: number;
  /** dd/mm/yyyy hh:mm:ss. */
  dataCriacao: string;
  dataCriacaoISO: string;
  quantidadeItens: number;
  pagamentos: PagamentoVendaPendente[];
  statusRecebimento: StatusRecebimento;
}

export type StatusRecebimento = 'pendente' | 'quitado';

/** Amounts in reais. */
export interface PagamentoVendaPendente {
  id: string;
  metodo: string;
  valorOriginal: number;
  recebido: number;
  /** Never below 0. */
  saldo: number;
  /** ISO. */
  pagoEm: string | null;
  prazoPagamento: string | null;
  /** Percent per day. */
  jurosDiaPercentual: number;
  multaPercentual: number;
  diasCarencia: number;
  status: Extract<StatusPagamento, 'pendente' | 'aprovado'>;
}

/** Pays a sale's debt down. */
export interface AbatimentoPayload {
  valor_centavos: number;
  metodo?: string;
  /** With the method "pagamento_misto": reais as typed, by the code of each method. */
  payment_amounts?: Record<string, string>;
  /** New due date of what stays open, yyyy-mm-dd. */
  prazo_pagamento?: string;
  /** The installment being paid. */
  pagamento_id?: string;
}

/** A debt payment, as its receipt tells it. All amounts are in centavos. */
export interface AbatimentoResultado {
  venda_id: string;
  numero_venda: number | string;
  /** The payment recorded; absent when an old receipt is rebuilt. */
  pagamento_id?: string;
  valor_abatido_centavos: number;
  total_venda: number;
  /** Everything received on the sale, this payment included. */
  recebido_total: number;
  valor_restante: number;
  valor_juros_centavos: number;
  valor_multa_centavos: number;
  /** What was open before this payment, interest and fine included. */
  total_atualizado_centavos: number;
  metodo: string;
  /** Nothing stays open. */
  quitado: boolean;
  /** Recorded on this station, and still to be sent. */
  offline?: boolean;
}

/** The same read again later. */
export interface ReciboAbatimento extends AbatimentoResultado {
  cliente_nome: string | null;
  /** ISO. */
  pago_em: string;
}

/** A credit sale and what came in of it. Amounts are in reais, at times as text; dates are ISO, or empty. */
export interface ContaReceber {
  id: string;
  numero_venda: number | string;
  /** Empty for a sale without a customer. */
  clienteId: string;
  clienteNome: string;
  valorTotal: number | string;
  valorRecebido: number | string;
  valorPendente: number | string;
  statusRecebimento: StatusRecebimento;
  /** Due date. */
  prazoVencimento: string | null;
  dataVenda: string | null;
  dataCriacao: string;
  pagamentos: { metodo: string; pagoEm: string | null }[];
}
