// Times come and go as wall-clock texts without a zone, so a planned day is the same day on every device.

export interface Quarto {
  id: string;
  /** As the business writes it: "01". */
  numero: string;
  nome?: string | null;
  capacidade: number;
  /** Only active rooms are shown and offered. */
  ativo: boolean;
  /** A room with an open stay can't be deleted. */
  estadias_abertas: number;
}

export interface NovoQuarto {
  numero: string;
  nome?: string | null;
  capacidade: number;
}

export interface Reserva {
  id: string;
  quarto_id: string;
  quarto_numero: string;
  quarto_nome: string | null;
  cliente_nome: string;
  cliente_telefone: string | null;
  data_entrada: string;
  data_saida: string;
  valor_centavos: number;
  /** Became store credit of the customer, which the closing of the stay spends. */
  sinal_centavos: number;
  observacoes: string | null;
  /** `concluida` since the check-in. */
  status: 'confirmada' | 'concluida' | 'cancelada';
  cancelada_em?: string;
}

export interface NovaReserva {
  quarto_id: string;
  cliente_id: string;
  data_entrada: string;
  data_saida: string;
  valor_centavos: number;
  sinal_centavos: number;
  observacoes?: string;
}

/** A monthly rental, open at once and without a planned end. */
export interface CheckinDireto {
  quarto_id: string;
  cliente_id: string;
  tipo: 'mensal';
  /** Today without it. */
  checkin_previsto?: string;
  valor_centavos: number;
  observacoes?: string;
}

export interface EstadiaAtiva {
  estadia_id: string;
  quarto_id: string;
  quarto_numero: string;
  quarto_nome: string | null;
  cliente_nome: string;
  /** "mensal" for a monthly rental. */
  tipo: string;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  data_abertura: string;
}

export interface ReservasPeriodo {
  reservas?: Reserva[];
  /** All stays now open, whatever the period. */
  estadias_ativas?: EstadiaAtiva[];
}

export interface EstadiaResumo {
  id: string;
  quarto_numero: string;
  quarto_nome: string | null;
  cliente_nome: string | null;
  status: 'aberta' | 'fechada' | 'cancelada';
  total_centavos: number;
  /** What a closed stay still owes, because a sale of it was cancelled. Absent where everything is billed. */
  a_cobrar_centavos?: number;
  /** Absent for an account that was empty. */
  numero_venda?: number | string;
  venda_status?: 'concluida' | 'cancelada' | 'estornada';
  data_fechamento?: string;
}

export interface Estadia extends EstadiaResumo {
  tipo: string;
  cliente_id: string | null;
  cliente_telefone: string | null;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  observacoes: string | null;
  itens: ItemEstadia[];
}

export interface ItemEstadia {
  id: string;
  produto_id?: string;
  descricao: string;
  quantidade: number;
  valor_unitario_centavos: number;
  total_centavos: number;
}

export interface NovoItemEstadia {
  produto_id?: string;
  descricao: string;
  quantidade: number;
  valor_unitario_centavos: number;
  /** Of a weighed portion, which is one unit. */
  peso_kg?: number;
}

/** An edit replaces all of these. */
export interface DadosEstadia {
  cliente_id: string | null;
  cliente_nome: string | null;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  observacoes: string | null;
}

export interface PagamentoEstadia {
  metodo: string;
  valor_centavos: number;
  recebido_centavos: number;
  troco_centavos: number;
  cliente_id?: string;
}

/** Without a payment for an empty account. */
export interface FaturamentoEstadia {
  pagamentos: PagamentoEstadia[];
  offline_id: string;
}

export interface DisponibilidadeQuarto {
  disponivel: boolean;
  motivo?: string;
}
