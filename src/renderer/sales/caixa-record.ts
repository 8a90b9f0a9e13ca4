// All amounts of the cash register are in reais.

export interface StatusCaixa {
  /** "aberto_antigo": open since an earlier day. */
  status: 'aberto' | 'fechado' | 'aberto_antigo';
  /** Open since an earlier day, and nobody has confirmed yet that it goes on today. */
  precisaConfirmar: boolean;
  ultimoCaixa: UltimoCaixa | null;
}

/** Also when it was opened on an earlier day: a second opening would lose that shift. */
export function isCaixaAberto({ status }: Pick<StatusCaixa, 'status'>): boolean {
  return status !== 'fechado';
}

/** The latest opening or closing. Its owner and `criado_em` are for the local mirror, and may be absent. */
export interface UltimoCaixa extends Partial<DonoMovimentoCaixa> {
  id: string;
  tipo: 'abertura' | 'fechamento';
  valor: number;
  observacoes: string | null;
  /** dd/mm/yyyy hh:mm:ss. */
  criadoEm: string;
  /** The movement's day in São Paulo, yyyy-mm-dd. */
  dataAbertura: string;
  /** The day on which use was last confirmed, yyyy-mm-dd. */
  continuarUsoDate: string | null;
  /** ISO. */
  criado_em?: string;
}

/** An opening, a closing, or cash put in or taken out, as it is stored. */
export interface MovimentoCaixa extends DonoMovimentoCaixa {
  id: string;
  tipo: 'abertura' | 'fechamento' | 'entrada' | 'saida';
  valor: number;
  observacoes: string | null;
  /** Of an opening: the day on which use was last confirmed, yyyy-mm-dd. */
  continuar_uso_date?: string | null;
  /** 1 when this station made it without a connection. */
  offline?: 0 | 1;
  /** ISO. */
  criado_em: string;
  atualizado_em: string;
}

interface DonoMovimentoCaixa {
  /** The owner's user id. */
  usuario_id: string;
  empresa_id: string;
  responsavel_criacao_id: string;
  /** Set when each staff member has a register of their own. */
  colaborador_id: string | null;
}

/** Cash put in or taken out, as the list of movements tells it. */
export interface MovimentoCaixaListado {
  id: string;
  usuarioId: string;
  tipo: 'entrada' | 'saida';
  valor: number;
  observacoes: string | null;
  /** dd/mm/yyyy hh:mm:ss. */
  criadoEm: string;
}

/** One shift. The optional fields are absent from a summary made without a connection. */
export interface ResumoCaixa {
  /** dd/mm/yyyy or yyyy-mm-dd. */
  data: string;
  periodo: PeriodoCaixa;
  /** Whose sales count, where that isn't everybody's. */
  responsavelVendaId?: string;
  valorAbertura: number;
  /** Sales paid at once; refunded, cancelled and credit sales don't count. */
  totalVendas: number;
  quantidadeVendas: number;
  /** Credit sales. */
  totalVendasPrazo: number;
  quantidadeVendasPrazo: number;
  /** Largest total first. */
  vendasPorFormaPagamento: VendaPorFormaPagamento[];
  recebimentosDeDividas: RecebimentoDeDividas[];
  quantidadeDeRecebimentos?: number;
  /** Store credit loaded by customers. */
  cargasCredito: number;
  totalEntradas: number;
  totalSaidas: number;
  /** Fees of cards and the like. */
  totalTaxas: number;
  /** Cash alone, as it must lie in the drawer: also what came in before the day that is shown. */
  dinheiroEmEspecie?: number;
  /** Deposits of reservations, which may have been paid in cash or not. */
  sinaisDeReservas?: number;
  dinheiroGavetaDetalhes?: DinheiroGavetaDetalhe[];
  produtosVendidos?: ProdutoVendido[];
  /** Note of the closing. */
  observacao?: string | null;
}

/** Both times are null when there was no shift. */
export interface PeriodoCaixa {
  /** ISO. */
  inicio: string | null;
  /** ISO; now while the register is open. */
  fim: string | null;
  /** dd/mm/yyyy hh:mm:ss. */
  inicioFormatado?: string;
  fimFormatado?: string;
}

export interface VendaPorFormaPagamento {
  codigo: string;
  nome: string;
  /** Class of an icon font. */
  icone: string;
  total: number;
  /** Sales with a payment of this method. */
  quantidade: number;
}

export interface RecebimentoDeDividas {
  tipo: 'abatimento';
  total: number;
  quantidadeDeRecebimentos: number;
}

/** What one cash payment left in the drawer. */
export interface DinheiroGavetaDetalhe {
  pagamentoId: string;
  numeroVenda: string;
  cliente: string;
  /** ISO. */
  criadoEm: string;
  totalVenda: number;
  /** The part of the payment made in cash. */
  valorDinheiro: number;
  /** Cash handed over; 0 or absent means `valorDinheiro`. */
  recebido?: number;
  troco: number;
  liquidoGaveta: number;
}

export interface ProdutoVendido {
  codigoBarras: string;
  nome: string;
  quantidade: number;
  total: number;
}

/** A debt payment received during the shift. */
export interface AbatimentoCaixa {
  id: string;
  venda_id: string;
  numero_venda: string;
  cliente_nome: string;
  valor: number | string;
  /** ISO. */
  registrado_em: string;
}
