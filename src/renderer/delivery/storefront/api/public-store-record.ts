import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';
import type { TipoCalculoComponentes } from '../../../products/grupo-componentes-record.ts';

/** A store with its menu, as anyone may read it. Amounts are in centavos, times in minutes. */
export interface PublicDeliveryStore {
  empresa: StorefrontCompany;
  configuracoes: StorefrontSettings;
  produtos: StorefrontProduct[];
  combos: StorefrontCombo[];
  /** Every method that the store offers: here a chosen id is looked up. */
  formas_pagamento: StorefrontPaymentMethod[];
  /** Those for paying on the site. */
  formas_pagamento_app?: StorefrontPaymentMethod[];
  /** Those for paying on delivery or pickup. */
  formas_pagamento_entrega?: StorefrontPaymentMethod[];
  horarios_funcionamento: HorarioFuncionamento[];
}

export interface StorefrontCompany {
  nome: string;
  url_logo: string | null;
  url_capa: string | null;
  /** The street line. */
  endereco: string;
  bairro: string;
  cep: string;
  cidade: string;
  estado: string;
}

export interface StorefrontSettings {
  /** The store takes orders now. */
  aberto: boolean;
  /** Until a pickup is ready. */
  tempo_preparacao_minutos: number;
  /** How long a delivery is on its way. */
  tempo_entrega_minutos: number;
  /** Charged on every delivery. */
  taxa_entrega_fixa_centavos?: number;
  aceitar_agendamento: boolean;
  liberar_pagamento_online: boolean;
  cartao_online_ativo: boolean;
  /** What a customer pays for each online method, per order. */
  taxa_cliente_pix_online_centavos?: number;
  taxa_cliente_cartao_credito_online_centavos?: number;
  taxa_cliente_cartao_debito_online_centavos?: number;
}

export interface StorefrontProduct {
  id: string;
  nome: string;
  descricao: string | null;
  url_imagem: string | null;
  /** The section of the menu. */
  categoria: string | null;
  ativo: boolean;
  produto_destaque_delivery: boolean;
  preco_centavos: number;
  promocao: boolean;
  /** Days or times; empty where the promotion has no such end. */
  promocao_data_inicio: string | null;
  promocao_data_fim: string | null;
  /** In reais. */
  preco_promocional: number | null;
  desconto_percentual: number | null;
  grupos_componentes: StorefrontOptionGroup[];
}

export interface StorefrontOptionGroup {
  /** Of the product's link to the group: chosen options name it as `grupo_produto_id`. */
  id: string;
  grupo_id: string;
  nome: string;
  ordem: number;
  obrigatorio: boolean;
  minimo_escolhas: number;
  maximo_escolhas: number;
  tipo_calculo?: TipoCalculoComponentes;
  componentes: StorefrontOption[];
}

export interface StorefrontOption {
  id: string;
  nome: string;
  ordem: number;
  preco_adicional_centavos: number;
}

export interface StorefrontCombo {
  id: string;
  nome: string;
  descricao: string | null;
  url_imagem: string | null;
  preco_centavos: number;
  /** Tells a combo from a product in the menu. */
  tipo: 'combo';
}

export interface StorefrontPaymentMethod {
  id: string;
  nome: string;
  descricao: string | null;
  /** Such as "pix_online", "cartao_credito_online", "cartao_debito_online" or "prazo". */
  codigo: string | null;
  icon_classe: string | null;
  usa_gateway: boolean;
  ativo_online: boolean;
  /** Only a plain `false` means unavailable. */
  online_disponivel?: boolean;
}

export function isCombo(item: StorefrontProduct | StorefrontCombo): item is StorefrontCombo {
  return 'tipo' in item && item.tipo === 'combo';
}
