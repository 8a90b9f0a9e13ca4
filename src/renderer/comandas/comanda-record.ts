/** A guest's running bill: on a table, on a card or loose. Times are ISO. */
export interface Comanda {
  id: string;
  /** Digits, with or without leading zeros. */
  numero: string;
  status: ComandaStatus;
  /** A room paid by the month. */
  tipo_comanda: TipoComanda | null;
  /** The table, or the room; all null for a loose comanda. */
  mesa_id: string | null;
  mesa_numero: string | null;
  mesa_nome: string | null;
  cliente_id: string | null;
  /** The customer as typed. */
  cliente_nome: string | null;
  cliente_cpf: string | null;
  cliente_telefone: string | null;
  observacoes: string | null;
  /** Who opened it. */
  responsavel_nome: string | null;
  data_abertura: string;
  /** Closed or cancelled. */
  data_fechamento: string | null;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  cartao_numero: string | null;
  cartao_codigo_barras: string | null;
  /** The bill was printed: nothing may be added until the owner unlocks it. */
  travada_em: string | null;
  travada_por_nome: string | null;
  /** Lines that are not cancelled. */
  total_andamento_centavos: number;
  /** While open: the same with cover and service fee. Once closed: what was billed, after the discount. */
  total_centavos: number;
  /** Quantities of the lines that are not cancelled, added up. */
  total_itens: number;
  total_itens_andamento: number;
  /** Paid already by partial payments. */
  soma_paga_parcial_centavos: number;
  /** Who pays the cover: as the printed account says, until a payment fixes it. */
  couvert_quantidade_pessoas: number;
  /** These four are 0 until the closing, or the first partial payment, fixes them. */
  couvert_total_centavos: number;
  taxa_servico_percentual: number;
  taxa_servico_total_centavos: number;
  desconto_centavos: number;
  criado_em: string;
  atualizado_em: string;
  /** Lists may leave them out. */
  itens?: ComandaItem[];
  /** From here on for the local mirror. */
  mesa_capacidade?: number | null;
  responsavel_comanda_id?: string | null;
  cartao_comanda_id?: string | null;
  cartao_token_publico?: string | null;
  usuario_id?: string | null;
  empresa_id?: string | null;
}

export type ComandaStatus = 'aberta' | 'fechada' | 'cancelada';
export type TipoComanda = 'quarto_mensal';

export interface ComandaItem {
  id: string;
  produto_id: string | null;
  /** With the weight in parentheses for a weighed product. */
  descricao: string;
  /** Up to three decimals. */
  quantidade: number;
  /** Options included; 0 for a gift. */
  valor_unitario_centavos: number;
  total_centavos: number;
  status: ComandaItemStatus;
  /** For the preparation station. */
  observacoes: string | null;
  /** A gift. */
  brinde: boolean;
  /** The local mirror doesn't keep them. */
  componentes?: ComandaItemComponente[];
  /** Absolute. */
  url_imagem: string | null;
  lancado_por_nome: string | null;
  cancelado_por_nome: string | null;
  /** The local mirror may have it among the notes. */
  motivo_cancelamento?: string | null;
  /** What one unit of it weighs, if it was weighed. */
  peso_kg?: number | null;
  /** ISO. */
  criado_em: string;
  /** From here on for the local mirror. */
  comanda_id?: string;
  /** The same on all lines of one order. */
  lote_pedido_id?: string | null;
  atualizado_em?: string;
}

export type ComandaItemStatus = 'pendente' | 'preparando' | 'pronto' | 'entregue' | 'cancelado';

/** A chosen option. */
export interface ComandaItemComponente {
  componente_item_id: string;
  grupo_nome: string;
  nome: string;
  preco_adicional_centavos: number;
}

/** A table; in lodgings a room. */
export interface Mesa {
  id: string;
  /** Up to 10 characters, not always digits. */
  numero: string;
  nome: string | null;
  /** How many comandas may be open on it at once. */
  capacidade: number;
  status: MesaStatus;
  comandas_abertas: number;
  /** Digits with which guests open the table's public page. */
  codigo_acesso?: string | null;
}

export type MesaStatus = 'livre' | 'ocupada' | 'reservada' | 'manutencao';

export type MesaPayload = Pick<Mesa, 'numero' | 'nome' | 'capacidade' | 'status'>;

/** A card with a barcode that a comanda may be on. */
export interface CartaoComanda {
  /** Null for a code that no card has yet. */
  id: string | null;
  numero: string;
  codigo_barras: string;
  token_publico: string | null;
  novo: boolean;
}

export interface ComandaCardLookup {
  encontrado: boolean;
  cartao: CartaoComanda | null;
  comanda_aberta: Comanda | null;
}

/** What the forms of a new and of an open comanda share. */
interface DadosComanda {
  cliente_id: string | null;
  cliente_nome: string | null;
  cliente_cpf: string | null;
  cliente_telefone: string | null;
  /** Barcode of the card. */
  cartao_codigo: string | null;
  /** Local time, yyyy-mm-ddThh:mm. */
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  tipo_comanda: TipoComanda | null;
}

export interface NovaComanda extends DadosComanda {
  mesa_id: string | null;
  observacoes: string;
  /** Empty: the server numbers it. */
  numero: string;
}

export interface ComandaEdicao extends DadosComanda {
  observacoes: string | null;
  /** Needed to change the code of a card that the comanda has already. */
  senha_proprietario?: string;
}

/** A line to order. */
export interface NovoItemComanda {
  produto_id?: string;
  descricao: string;
  quantidade: number;
  /** Options included; 0 for a gift. */
  valor_unitario_centavos: number;
  /** What one unit of it weighs, if it was weighed. */
  peso_kg?: number;
  observacoes?: string;
  brinde: boolean;
  componentes?: ComandaItemComponente[];
}

/** Of quantity and note, what was changed. */
export interface ComandaItemEdicao {
  quantidade?: number;
  observacoes?: string;
  /** Sent back as they were. */
  status: ComandaItemStatus;
  brinde: boolean;
  /** The order that the units of a higher quantity are. */
  lote_pedido_id?: string;
}

export interface TrocaMesaResultado {
  comanda_id: string;
  mesa_anterior_id: string | null;
  nova_mesa_id: string;
  nova_mesa_numero: string;
  nova_mesa_nome: string | null;
  mensagem: string;
}
