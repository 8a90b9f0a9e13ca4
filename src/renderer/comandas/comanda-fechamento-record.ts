import type { Comanda } from './comanda-record.ts';

/** Closes a comanda into a sale. */
export interface ComandaFechamentoPayload {
  pagamentos: ComandaPagamento[];
  adicionais: ComandaAdicionais;
  offline_id: string;
}

/** A paid PIX Online charge is sent as the server returned it, without the status. */
export interface ComandaPagamento {
  /** Code of the payment method. */
  metodo: string;
  valor_centavos: number;
  /** In cash what was handed over, change included. */
  recebido_centavos?: number;
  troco_centavos?: number;
  /** "pendente" for a sale on credit. */
  status?: 'aprovado' | 'pendente';
  /** Who pays by store credit, on credit or online. */
  cliente_id?: string;
}

/** A sale has one customer. Where the lines name several, it is the one who will owe something. */
export function saleCustomerId(pagamentos: readonly Pick<ComandaPagamento, 'metodo' | 'cliente_id'>[]): string | null {
  const naming = pagamentos.filter(({ cliente_id }) => cliente_id);
  return (naming.find(({ metodo }) => metodo === 'prazo') ?? naming[0])?.cliente_id ?? null;
}

/** Extras of the closing, or of the first partial payment. */
export interface ComandaAdicionais {
  aplicar_couvert: boolean;
  /** At least 1. */
  quantidade_pessoas: number;
  aplicar_taxa_servico: boolean;
  desconto_centavos: number;
}

export interface ComandaFechamentoResultado {
  /** Closed, with its items; absent when several comandas were closed together. */
  comanda?: Comanda;
  venda: VendaDaComanda;
  mensagem: string;
}

/** The sale that a closing made. Its total comes under either name. */
export interface VendaDaComanda {
  id: string;
  numero_venda: number | string;
  total_centavos?: number;
  /** Reais. */
  valorTotal?: number;
  cliente_id?: string | null;
  cpf_consumidor?: string | null;
  nome_consumidor?: string | null;
  /** Made on this station, and still to be sent. */
  offline?: boolean;
}

export interface ComandaPagamentoParcial {
  id: string;
  metodo: string;
  valor_centavos: number;
  /** In cash what was handed over, change included. */
  recebido_centavos: number;
  /** Who paid. */
  participante?: string | null;
}

export type NovoPagamentoParcial = Omit<ComandaPagamentoParcial, 'id'>;

export interface ComandaPagamentosParciaisPayload {
  pagamentos: NovoPagamentoParcial[];
  /** Absent once a payment has fixed them. */
  adicionais?: ComandaAdicionais;
  offline_id?: string;
}

/** `fechada`: the payments reached the total, and the comanda became a sale. */
export interface ComandaPagamentosParciaisResultado {
  fechada: boolean;
  venda: VendaDaComanda | null;
  saldo_restante_centavos: number;
  comanda?: Comanda;
}

export interface ComandaPagamentosParciaisResumo {
  pagamentos: ComandaPagamentoParcial[];
  soma_paga_centavos: number;
  /** The items alone. */
  subtotal_centavos: number;
  /** A payment has fixed the extras: cover, service fee and discount stay as they are here. */
  adicionais_definidos: boolean;
  couvert_unitario_centavos: number;
  couvert_quantidade_pessoas: number;
  couvert_total_centavos: number;
  taxa_servico_percentual: number;
  taxa_servico_total_centavos: number;
  desconto_centavos: number;
  total_centavos: number;
  saldo_restante_centavos: number;
}
