import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

export interface ConfiguracoesDelivery extends StoredRecord {
  taxa_entrega_fixa_centavos: number;
  taxa_entrega_percentual: number;
  /** Null delivers anywhere. */
  raio_entrega_km: number | null;
  tempo_preparacao_minutos: number;
  tempo_entrega_minutos: number;
  /** Its own part of the storefront's address; empty as long as there is none. */
  link_delivery: string;
  aberto: boolean;
  aceite_automatico: boolean;
  aceitar_agendamento: boolean;
  enviar_para_cozinha: boolean;
  url_capa: string | null;
  /** What the gateway's methods cost the customer per order. No screen sets them. */
  taxa_cliente_pix_online_centavos: number;
  taxa_cliente_cartao_credito_online_centavos: number;
  taxa_cliente_cartao_debito_online_centavos: number;
}

export const configuracoesDelivery = recordKind<ConfiguracoesDelivery>('configuracoes_delivery');

/** One record for each company, made with what is usual. */
export function deliverySettings(company: Records): ConfiguracoesDelivery {
  return company.first(configuracoesDelivery, {}) ?? company.insert(configuracoesDelivery, usual);
}

const usual: Omit<ConfiguracoesDelivery, keyof StoredRecord> = {
  taxa_entrega_fixa_centavos: 0,
  taxa_entrega_percentual: 0,
  raio_entrega_km: null,
  tempo_preparacao_minutos: 60,
  tempo_entrega_minutos: 30,
  link_delivery: '',
  aberto: true,
  aceite_automatico: false,
  aceitar_agendamento: false,
  enviar_para_cozinha: true,
  url_capa: null,
  taxa_cliente_pix_online_centavos: 0,
  taxa_cliente_cartao_credito_online_centavos: 0,
  taxa_cliente_cartao_debito_online_centavos: 0,
};
