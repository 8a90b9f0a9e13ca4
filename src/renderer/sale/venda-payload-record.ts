/** A sale to be created. A sale of event tickets leaves out what is optional. */
export interface VendaPayload {
  /** Made before the first try: the server creates one sale for it, however often it is sent. */
  offline_id?: string;
  /** Reais. */
  total: number;
  usuario_id: string | null;
  empresa_id: string | null;
  cliente_id?: string | null;
  /** The seller. */
  responsavel_venda_id?: string | null;
  /** The quote that the sale bills. */
  orcamento_id?: string | null;
  /** The service order that the sale bills. */
  ordem_servico_id?: string | null;
  /** The consumer of a sale without a registered customer. */
  cpf_consumidor?: string | null;
  nome_consumidor?: string | null;
  endereco_consumidor?: string | null;
  modalidade_venda?: ModalidadeVenda;
  desconto_geral_centavos?: number;
  /** A sale of event tickets. */
  venda_ficha?: true;
  items: VendaPayloadItem[];
  pagamentos: PagamentoVenda[];
}

/** Retail or wholesale. */
export type ModalidadeVenda = 'varejo' | 'atacado';

export interface VendaPayloadItem {
  produto_id: string | null;
  servico_id?: string | null;
  /** A combo goes as "adicional". */
  tipo: 'produto' | 'servico' | 'adicional';
  produto_combo_id?: string | null;
  /** With the names of the chosen options. */
  descricao: string;
  /** Kilograms for weighed goods. */
  quantidade: number;
  /** Reais, before the line's discount. */
  valor_unitario: number;
  /** Reais, after it. */
  total: number;
  /** After the line's discount. */
  valor_unitario_centavos: number;
  total_centavos: number;
  observacao: string | null;
  /** Six digits, on services. */
  codigo_tributacao_nacional?: string | null;
  componentes: ComponenteVenda[] | null;
}

/** A chosen option. */
export interface ComponenteVenda {
  grupo_id: string;
  grupo_nome: string;
  nome: string;
  preco_adicional_centavos: number;
}

/** One payment. A credit sale in installments has one for each. */
export interface PagamentoVenda {
  /** Code of the payment method. */
  metodo: string;
  valor_centavos: number;
  /** Handed over by the customer; a credit sale has none. */
  recebido_centavos?: number;
  troco_centavos: number;
  /** Of a card. */
  parcelas?: number;
  /** Due date of a credit sale, yyyy-mm-dd. */
  prazo_pagamento?: string;
  /** Who owes it, or whose store credit pays. The payload of a sale names the customer once instead. */
  cliente_id?: string;
}

/** The consumer of a sale without a registered customer; what is left out stays as it is, and null empties it. */
export interface ConsumidorVenda {
  cpf_consumidor?: string | null;
  nome_consumidor?: string | null;
  endereco_consumidor?: string | null;
}

/** The server's answer: the sale itself, or the sale with its NFC-e. */
export type VendaCriada = VendaGravada | { venda: VendaGravada; nfce?: NfceVendaCriada | null };

export interface VendaGravada {
  id: string;
  numero_venda: number | string;
  total_centavos: number;
  cliente_id?: string | null;
  cliente_nome?: string | null;
  cliente_cpf?: string | null;
  /** What it bills. Null also when that was billed elsewhere while the customer paid online. */
  orcamento_id?: string | null;
  ordem_servico_id?: string | null;
  pagamentos?: PagamentoGravado[];
  /** Made on this station, and still to be sent. */
  offline?: boolean;
}

/** Names under which some answers tell the id of a sale. */
const SALE_ID_NAMES = ['id', 'venda_id', 'id_venda', 'sale_id', 'vendaId', 'saleId'] as const;

export function normalizeVendaCriada(answer: VendaCriada): VendaCriada {
  return 'venda' in answer ? { ...answer, venda: normalizeVendaGravada(answer.venda) } : normalizeVendaGravada(answer);
}

/** Of a closed comanda, too. */
export function normalizeVendaGravada<Venda extends Pick<VendaGravada, 'id' | 'cliente_id'>>(venda: Venda): Venda {
  const received = venda as Venda & Partial<Record<(typeof SALE_ID_NAMES)[number] | 'clienteId', string | null>>;
  const ids = SALE_ID_NAMES.map((name) => received[name]);
  return {
    ...venda,
    id: ids.find((id) => String(id ?? '').trim()),
    cliente_id: received.cliente_id ?? received.clienteId,
  };
}

export type PagamentoGravado = Pick<PagamentoVenda, 'metodo' | 'recebido_centavos' | 'troco_centavos'> &
  Partial<Pick<PagamentoVenda, 'valor_centavos' | 'prazo_pagamento'>>;

export interface NfceVendaCriada {
  /** "autorizada" is issued. */
  status: string;
  /** Access key. */
  chave?: string | null;
}
