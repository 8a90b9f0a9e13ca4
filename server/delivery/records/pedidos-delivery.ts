import type {
  DeliveryOrder,
  DeliveryOrderItem,
  DeliveryOrderItemComponent,
  DeliveryOrderStatus,
} from '../../../src/renderer/delivery/pedido-delivery-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** As the shop reads it, and what else the customer's pages, the kitchen and the sale need. */
export interface PedidoDelivery extends StoredRecord, Omit<DeliveryOrder, keyof StoredRecord | 'itens'> {
  itens: ItemPedidoDelivery[];
  /** A guest has none. */
  cliente_id: string | null;
  cliente_email: string;
  ponto_referencia: string;
  /** Always known: the chosen time, else the usual minutes after ordering. */
  previsao_entrega: string;
  /** The time that the customer chose. */
  agendado_para: string | null;
  forma_pagamento_id: string;
  cupom_id: string | null;
  /** What was paid on the site, or has to be before the shop hears of the order. */
  pagamento: PagamentoPedido | null;
  motivo_recusa: string | null;
  /** Oldest first; the last one is the present status. */
  historico_status: { status: DeliveryOrderStatus; em: string }[];
  /** Opens the tracking page. */
  tracking_code: string;
  /** Lets whoever holds it read the order by its id. */
  tracking_token: string;
  /** Someone at the shop has looked at the orders since it came. */
  visto: boolean;
}

/** Either a product or a combo. */
export interface ItemPedidoDelivery extends DeliveryOrderItem {
  produto_id: string | null;
  produto_combo_id: string | null;
  componentes: ComponentePedidoDelivery[];
}

export interface ComponentePedidoDelivery extends Required<DeliveryOrderItemComponent> {
  grupo_produto_id: string;
  grupo_id: string;
  componente_id: string;
}

export interface PagamentoPedido {
  tipo: 'pix' | 'cartao' | 'saldo';
  status: 'pendente' | 'pago';
  valor_centavos: number;
  /** Of a Pix. */
  cobranca_id: string | null;
  /** When a refused order gave the money back. */
  devolvido_em: string | null;
}

export const pedidosDelivery = recordKind<PedidoDelivery>('pedidos_delivery', {
  indexes: ['visto', 'status', 'criado_em', 'agendado_para', 'cliente_id', 'cupom_id', 'tracking_code'],
});
