import type { PagamentoVenda } from '../../venda-payload-record.ts';

/** A charge to be created at the payment gateway. */
export interface CobrancaPixOnline {
  origem_tipo: 'venda_pdv' | 'comanda_faturamento' | 'agendamento_faturamento';
  /** For a sale that doesn't exist yet, "novo:" and the clock in milliseconds. */
  origem_id: string;
  /** As it is named in a sentence: "a venda". */
  origem_nome: string;
  valor_centavos: number;
  cliente: PagadorPix;
}

export interface PagadorPix {
  id: string | null;
  nome: string;
  /** The 11 digits of a CPF. */
  cpf_cnpj: string;
  telefone: string | null;
  email: string | null;
}

export interface CobrancaPixCriada {
  gateway_payment_id: string;
  /** PNG in Base64. */
  pix_qr_code?: string | null;
  pix_copia_cola?: string | null;
  /** The gateway is in its test mode, where a charge is paid by hand. */
  sandbox_confirmavel?: boolean;
  status_pagamento?: string;
}

/** All it takes to go on with a charge after a reload. */
export interface KeptPixCharge {
  created: CobrancaPixCriada;
  valorCentavos: number;
  /** Null until the gateway has reported it. */
  payment: PagamentoVenda | null;
}

export interface CobrancaPixVerificada {
  /** "pago" is paid. */
  status_pagamento?: string;
  pagamento_venda?: PagamentoVenda | null;
}
