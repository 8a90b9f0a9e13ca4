import type { DeliveryCheckoutPayload } from '../../storefront/api/public-order-record.ts';

/** An order that the shop takes over the phone or at the counter. */
export interface ManualDeliveryOrderPayload
  extends Omit<
    DeliveryCheckoutPayload,
    'valor_taxa_servico_centavos' | 'cartao_salvo_id' | 'salvar_cartao_na_conta' | 'cartao' | 'itens'
  > {
  itens: ManualDeliveryOrderItem[];
}

export interface ManualDeliveryOrderItem {
  /** A combo has its id in both fields. */
  produto_id: string;
  produto_combo_id?: string;
  quantidade: number;
  preco_unitario_centavos: number;
  observacoes?: string;
  componentes: { grupo_produto_id: string; componente_id: string }[];
}
