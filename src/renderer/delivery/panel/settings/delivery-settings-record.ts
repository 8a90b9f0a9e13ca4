export interface DeliverySettings {
  taxa_entrega_fixa_centavos?: number | null;
  taxa_entrega_percentual?: number | null;
  /** Null delivers anywhere. */
  raio_entrega_km?: number | null;
  tempo_preparacao_minutos?: number | null;
  /** On the road, after the preparation. */
  tempo_entrega_minutos?: number | null;
  /** The storefront's own part of its address. */
  link_delivery?: string | null;
  /** The store takes orders; its business hours count besides. */
  aberto?: boolean | null;
  /** New orders arrive accepted. */
  aceite_automatico?: boolean | null;
  aceitar_agendamento?: boolean | null;
  /** Accepted orders go to the preparation stations. */
  enviar_para_cozinha?: boolean | null;
  url_capa?: string | null;
}

/** The whole settings but the cover, which has a call of its own. */
export interface DeliverySettingsPayload {
  /** In reais. */
  taxa_entrega_fixa: number;
  taxa_entrega_percentual: number;
  raio_entrega_km: number | null;
  tempo_preparacao_minutos: number;
  tempo_entrega_minutos: number;
  link_delivery: string;
  aberto: boolean;
  aceite_automatico: boolean;
  aceitar_agendamento: boolean;
  enviar_para_cozinha: boolean;
}
