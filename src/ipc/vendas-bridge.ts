/** The sale made without a connection. */
export interface VendasBridge {
  criarVendaOffline(request: OfflineSaleRequest): Promise<{ venda: OfflineSale }>;
}

export const vendasChannels = {
  criarVendaOffline: 'desktop:create-offline-sale',
} as const satisfies Record<keyof VendasBridge, string>;

export interface OfflineSaleRequest {
  userId: string | null;
  companyId: string | null;
  responsavelVendaId?: string | null;
  /** Who makes the sale, whoever it is credited to. */
  criadoPor?: string | null;
  /** The body of POST /vendas, or its JSON text. It is queued for the server as it stands. */
  payload: OfflineSalePayload | string;
}

/** What the host reads of a sale's body. Of several names for one value the first one present counts. */
export interface OfflineSalePayload {
  /** Id for the local sale, when the caller has already chosen one. */
  offline_id?: string | null;
  cliente_id?: string | null;
  nome_consumidor?: string | null;
  cpf_consumidor?: string | null;
  endereco_consumidor?: string | null;
  responsavel_venda_id?: string | null;
  total_centavos?: Amount;
  /** Reais. */
  total?: Amount;
  desconto_geral_centavos?: Amount;
  /** A sale of event tickets. */
  venda_ficha?: boolean;
  items?: readonly OfflineSaleItem[];
  pagamentos?: readonly OfflineSalePayment[];
}

export interface OfflineSaleItem {
  produto_id?: string | number | null;
  productId?: string | number | null;
  product?: { id?: string | number | null; nome?: string | null; combo_id?: string | null } | null;
  produto_combo_id?: string | null;
  comboId?: string | null;
  descricao?: string | null;
  quantidade?: Amount;
  quantity?: Amount;
  total_centavos?: Amount;
  /** Reais. */
  total?: Amount;
  valor_unitario_centavos?: Amount;
  /** Reais. */
  valor_unitario?: Amount;
  /** Reais. */
  unitPrice?: Amount;
  observacao?: string | null;
}

export interface OfflineSalePayment {
  metodo?: string | null;
  method?: string | null;
  valor_centavos?: Amount;
  /** Reais. */
  valor?: Amount;
  /** Reais. */
  amount?: Amount;
  troco_centavos?: Amount;
  /** Reais. */
  troco?: Amount;
  /** Reais. */
  change?: Amount;
  recebido_centavos?: Amount;
  parcelas?: Amount;
  taxa_centavos?: Amount;
  provedor?: string | null;
  externo_id?: string | null;
  moeda?: string | null;
  prazo_pagamento?: string | null;
  metadados?: object | null;
  meta?: object | null;
}

type Amount = number | string | null;

/** The sale's row in the local table `vendas`, with its items and payments. */
export interface OfflineSale {
  id: string;
  numero_venda: string;
  cliente_id: string | null;
  total_centavos: number;
  usuario_id: string;
  empresa_id: string;
  responsavel_venda_id: string;
  status: string;
  /** False for one that the server knows: an earlier try of the same checkout has reached it. */
  offline: boolean;
  offline_id: string;
  criado_em: string;
  atualizado_em: string;
  items: Record<string, unknown>[];
  /** The same rows as `items`. */
  itens: Record<string, unknown>[];
  pagamentos: Record<string, unknown>[];
  [column: string]: unknown;
}
