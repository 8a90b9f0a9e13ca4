/** Of all queries that list orders. */
export const deliveryPedidosKey = ['delivery-pedidos'];

/** A delivery order as the shop reads it. Times are date-times; texts may be empty. */
export interface DeliveryOrder {
  id: string;
  /** Shown after "#". */
  numero_pedido: number;
  status: DeliveryOrderStatus;
  /** Anything but "retirar" is delivered. */
  tipo_entrega: 'entrega' | 'retirar';
  canal_origem: string;
  integracao_externa: 'ifood' | null;
  /** An iFood order as the marketplace sent it. */
  payload_externo: IfoodOrderPayload | null;
  cliente_nome: string;
  cliente_telefone: string;
  /** CPF or CNPJ, formatted or not. */
  cliente_cpf: string;
  /** The whole address in one line; goes before the parts below. */
  endereco_formatado: string;
  cliente_endereco: string;
  numero_endereco: string;
  complemento_endereco: string;
  /** Helps to find the door; stands in no address line. */
  ponto_referencia?: string | null;
  bairro: string;
  cidade: string;
  estado: string;
  cep: string;
  observacoes: string;
  criado_em: string;
  previsao_entrega: string | null;
  /** The time that the customer chose; none for as soon as possible. */
  agendado_para?: string | null;
  /** Empty while the method is still to be agreed. */
  forma_pagamento_nome: string | null;
  /** Class of an icon font. */
  forma_pagamento_icon: string | null;
  forma_pagamento_codigo: string | null;
  valor_subtotal_centavos: number;
  valor_desconto_centavos: number;
  valor_taxa_entrega_centavos: number;
  valor_taxa_servico_centavos: number;
  valor_taxa_adicional_centavos?: number;
  valor_total_centavos: number;
  /** The cash that the customer will hand over; 0 when no change is needed. */
  valor_troco_centavos: number;
  /** Code that customer and courier tell the marketplace on the phone. */
  localizador: string | null;
  /** The customer asked the marketplace to cancel. */
  cancelamento_cliente_solicitado: boolean;
  /** Someone at the shop has looked at the orders since it came. */
  visto?: boolean;
  itens: DeliveryOrderItem[];
}

export type DeliveryOrderStatus =
  | 'aguardando_pagamento'
  | 'novo'
  | 'aceito'
  | 'preparando'
  | 'em_preparo'
  | 'pronto'
  /** On its way, or ready to be picked up. */
  | 'saiu_entrega'
  | 'entregue'
  | 'recusado'
  | 'cancelado'
  /** Not paid in time. */
  | 'expirado'
  | 'falha_pagamento';

export interface DeliveryOrderItem {
  id: string;
  descricao: string;
  quantidade: number;
  unidade: string;
  preco_unitario_centavos: number;
  /** Of the whole line, options included. */
  valor_centavos: number;
  desconto_percentual: number;
  url_imagem: string | null;
  observacao: string | null;
  componentes: DeliveryOrderItemComponent[];
}

/** A chosen option; without a quantity it is one, without a price it is free. */
export interface DeliveryOrderItemComponent {
  grupo_nome: string;
  componente_nome: string;
  quantidade?: number;
  preco_unitario_centavos?: number;
}

export interface DeliveryOrderFilter {
  status?: DeliveryOrderStatus;
  cliente_id?: string;
  /** Days, yyyy-mm-dd. */
  data?: string;
  data_inicio?: string;
  data_fim?: string;
}

/** What is read of the marketplace's own order. Its form changes from order to order. */
export interface IfoodOrderPayload {
  payments?: IfoodPaymentMethod[] | { methods?: IfoodPaymentMethod[] };
  benefits?: IfoodBenefit[];
  total?: { deliveryFee?: number; deliveryFeeDiscount?: number; benefits?: IfoodBenefit[] };
  isTest?: boolean;
  /** A mode with "SCHEDULE" in it marks a scheduled order. */
  orderTiming?: string | { mode?: string; schedule?: IfoodSchedule };
  schedule?: IfoodSchedule;
  delivery?: { deliveryDateTime?: string };
}

/** "ONLINE" or "OFFLINE", in any case. */
export interface IfoodPaymentMethod {
  type?: string;
  paymentType?: string;
}

export interface IfoodBenefit {
  campaign?: { name?: string };
  coupon?: { code?: string };
  couponCode?: string;
  voucherCode?: string;
  code?: string;
  target?: string;
  type?: string;
  category?: string;
}

export interface IfoodSchedule {
  /** The start, or a span under either pair of names. */
  deliveryDateTime?: string | { from?: string; start?: string; to?: string; end?: string };
}
