import type { DeliveryOrderStatus } from '../../pedido-delivery-record.ts';

/** A customer's order as it is sent. */
export interface DeliveryCheckoutPayload {
  empresa_slug: string;
  tipo_entrega: 'entrega' | 'retirar';
  cliente_nome: string;
  cliente_telefone: string;
  cliente_email: string;
  cliente_cpf: string;
  /** Both hold the chosen time of a scheduled order. */
  previsao_entrega?: string;
  data_entrega?: string;
  cliente_endereco: string;
  /** One of the account's addresses. */
  endereco_id?: string;
  endereco_numero: string;
  endereco_complemento: string;
  endereco_ponto_referencia: string;
  endereco_bairro: string;
  endereco_cidade: string;
  endereco_estado: string;
  endereco_cep: string;
  forma_pagamento_id: string;
  /** The cash that the customer will hand over; 0 when no change is needed. */
  valor_troco_centavos: number;
  valor_taxa_servico_centavos: number;
  cupom: string;
  observacao: string;
  itens: DeliveryCheckoutItem[];
  subtotal_centavos: number;
  taxa_entrega_centavos: number;
  total_centavos: number;
  cartao_salvo_id?: string;
  salvar_cartao_na_conta: boolean;
  cartao?: DeliveryCardData;
}

/** Either a product or a combo. An option chosen twice is listed twice. */
export interface DeliveryCheckoutItem {
  produto_id?: string;
  produto_combo_id?: string;
  quantidade: number;
  preco_unitario_centavos: number;
  observacoes: string;
  componentes: { grupo_produto_id: string; componente_id: string }[];
}

export interface DeliveryCardData {
  holder_name: string;
  number: string;
  expiry_month: string;
  /** Two digits. */
  expiry_year: string;
  ccv: string;
}

/** The answer to a new order. */
export interface DeliveryOrderCreated {
  id: string;
  numero_pedido: number;
  status: PublicDeliveryOrderStatus;
  valor_total_centavos: number;
  tracking_code?: string;
  /** Lets whoever holds it read the order. */
  tracking_token?: string;
  pagamento_online?: DeliveryOnlinePayment;
}

export interface DeliveryOnlinePayment {
  tipo_pagamento?: string;
  /** A PNG in Base64, without the prefix of a data address. */
  pix_qr_code?: string;
  pix_copia_cola?: string;
  /** "pago" once it is paid. */
  status_pagamento?: string;
  /** A test gateway's payment, which the customer may confirm by hand. */
  sandbox_confirmavel?: boolean;
}

export type PublicDeliveryOrderStatus = DeliveryOrderStatus | 'pago';

/** An order as its customer follows it. Missing texts are empty, missing amounts 0. */
export interface PublicDeliveryOrder {
  id: string;
  numero_pedido: number;
  status: PublicDeliveryOrderStatus;
  status_pagamento?: string | null;
  tipo_entrega: 'entrega' | 'retirar';
  tracking_code?: string | null;
  tracking_token?: string | null;
  pix_qr_code?: string | null;
  pix_copia_cola?: string | null;
  delivery_slug?: string | null;
  loja_nome?: string | null;
  loja_telefone?: string | null;
  loja_endereco?: string | null;
  loja_bairro?: string | null;
  loja_cidade?: string | null;
  loja_estado?: string | null;
  endereco_formatado?: string | null;
  cliente_endereco?: string | null;
  endereco_numero?: string | null;
  endereco_bairro?: string | null;
  endereco_cidade?: string | null;
  endereco_estado?: string | null;
  endereco_ponto_referencia?: string | null;
  /** Both hold the time of a scheduled order. */
  previsao_entrega?: string | null;
  data_entrega?: string | null;
  criado_em: string;
  /** Oldest first. */
  historico_status: { status: PublicDeliveryOrderStatus; em: string }[];
  motivo_recusa?: string | null;
  itens: PublicDeliveryOrderItem[];
  observacao?: string | null;
  forma_pagamento_id?: string | null;
  forma_pagamento_nome?: string | null;
  /** "pix" when paid by Pix on the site. */
  tipo_pagamento?: string | null;
  valor_troco_centavos?: number;
  valor_subtotal_centavos?: number;
  valor_taxa_entrega_centavos?: number;
  valor_taxa_servico_centavos?: number;
  valor_desconto_centavos?: number;
  valor_total_centavos?: number;
  /** CPF or CNPJ for the fiscal note. */
  cpf?: string | null;
}

export interface PublicDeliveryOrderItem {
  id: string;
  quantidade: number;
  produto_nome: string;
  componentes?: { componente_nome: string }[];
  /** Of the whole line. */
  valor_centavos?: number;
  preco_unitario_centavos?: number;
  produto_preco_centavos?: number;
}
