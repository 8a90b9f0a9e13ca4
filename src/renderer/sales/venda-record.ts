import type { ComandaItem } from '../comandas/comanda-record.ts';
import { formatDateTimeSecondsBr } from '../data/dates.ts';
import { lateCharges } from '../data/late-charges.ts';
import { toCentavos } from '../data/money.ts';
import { isOnlinePayment } from '../data/payment-codes.ts';
import type { ModalidadeVenda } from '../sale/venda-payload-record.ts';

/**
 * A sale as it is read back. Amounts are in reais, those of its comanda in centavos.
 * The local mirror's answer lacks most of the optional fields.
 */
export interface VendaDetalhe extends DocumentosFiscaisVenda {
  id: string;
  numero_venda: number | string;
  /** dd/mm/yyyy hh:mm:ss, ISO in some answers: `parseDateBr` reads both. */
  dataCriacao: string;
  /** ISO. */
  criado_em?: string;
  clienteId: string | null;
  cliente: string | null;
  /** For documents: the trade name, when the customer has one. */
  clienteNome: string | null;
  /** CPF or CNPJ. */
  clienteDocumento: string | null;
  /** The consumer of a sale without a registered customer. */
  nomeConsumidor?: string | null;
  cpfConsumidor?: string | null;
  enderecoConsumidor?: string | null;
  /** Name of the seller. */
  responsavelVenda: string | null;
  origemVenda?: OrigemVenda | null;
  /** "ifood" for an order of that marketplace. */
  origemDeliveryCanal?: string | null;
  modalidadeVenda?: ModalidadeVenda;
  orcamentoId?: string | null;
  /** The sale came from a service order or an appointment. */
  temNotaServico: boolean;
  statusPagamento?: StatusPagamentoVenda;
  /** Code of the payment method, "pagamento_misto" for several payments. */
  formaPagamento?: string | null;
  valorTotal: number;
  desconto?: number;
  descontoGeralCentavos?: number;
  /** The rate, when all lines with commission share one. */
  percentualComissao: number | null;
  valorComissaoTotal: number;

  /** What is still open, late interest and fine apart and all together. */
  valorPrincipalPendente: number;
  valorJurosPendente: number;
  valorMultaPendente: number;
  valorAtualizadoPendente: number;
  /** The same as `valorAtualizadoPendente`. */
  valorPendente: number;
  /** Beyond the days of grace. */
  diasAtraso: number;
  /** Due date of what is open. */
  prazoPagamento: string | null;

  /** Only payments that were late and paid interest or a fine count in these four. */
  valorPrincipalPago: number;
  valorJurosPago: number;
  valorMultaPaga: number;
  valorTotalPagoComEncargos: number;

  /** The comanda that was closed into this sale; all null without one. Times are ISO. */
  comandaId: string | null;
  comandaNumero: number | string | null;
  comandaClienteNome: string | null;
  comandaResponsavelNome: string | null;
  /** Number of its table, or room. */
  mesaNumero: number | string | null;
  comandaDataAbertura: string | null;
  comandaDataFechamento: string | null;
  comandaCheckinPrevisto?: string | null;
  comandaCheckoutPrevisto?: string | null;
  comandaTotalCentavos: number | null;
  comandaCouvertQuantidadePessoas: number | null;
  comandaCouvertTotalCentavos: number | null;
  comandaTaxaServicoPercentual: number | null;
  comandaTaxaServicoTotalCentavos: number | null;
  comandaDescontoCentavos: number | null;
  /** Without the cancelled ones, oldest first. */
  comandaItens: ItemComandaVendida[] | null;

  /** A combo is one line. */
  itens: ItemVendaDetalhe[];
  /** Oldest first. */
  pagamentos: PagamentoVendaDetalhe[];
  /** Only on this station so far. */
  offline?: boolean;
}

export type ItemComandaVendida = Pick<
  ComandaItem,
  | 'descricao'
  | 'quantidade'
  | 'valor_unitario_centavos'
  | 'total_centavos'
  | 'observacoes'
  | 'status'
  | 'brinde'
  | 'criado_em'
>;

/** A sale over the counter has none. */
export type OrigemVenda =
  'comanda' | 'delivery' | 'agendamento' | 'orcamento' | 'contrato' | 'ordem_servico' | 'hospedagem';

/** "aprovado parcial": something was received, but less than the total. Empty when nothing is known. */
export type StatusPagamentoVenda =
  'aprovado' | 'aprovado parcial' | 'pendente' | 'iniciado' | 'cancelado' | 'estornado' | '';

/** Which fiscal documents a sale needs and has. "autorizada" is issued. */
export interface DocumentosFiscaisVenda {
  /** Absent counts as true. */
  temItemProduto?: boolean;
  /** Absent counts as false. */
  temItemServico?: boolean;
  nfceStatus?: string | null;
  nfeStatus?: string | null;
  nfseStatus?: string | null;
}

/** A line of a sale; amounts in reais. */
export interface ItemVendaDetalhe {
  id: string;
  produtoId: string | null;
  /** In place of `produtoId` in some answers. */
  produto_id?: string | null;
  /** Set on a combo, which can't be cancelled or exchanged by itself. */
  produtoComboId: string | null;
  servicoId: string | null;
  descricao: string;
  quantidade: number;
  /** A gift. */
  brinde: boolean;
  /** It came in an exchange, or is a delivery's fee, and has no share of the sale's discount. */
  trocado?: boolean;
  valorUnitario: number;
  valorTotal: number;
  comissionado: boolean;
  percentualComissao: number | null;
  valorComissao: number;
  observacao: string | null;
  /** Who performed or sold it, where the line names its own member of staff. */
  responsavelVenda?: string | null;
  produto: { nome: string; tipoVenda: string; unidade?: string | null };
  /** The unit comes under any one of these names, or as the product's. */
  unidade?: string | null;
  unidadeMedida?: string | null;
  unidade_medida?: string | null;
  unidade_medida_nome?: string | null;
  unidadeDescricao?: string | null;
  /** Chosen options. */
  componentes?: { nome: string; preco_centavos: number }[] | null;
}

/** A payment of a sale; amounts in reais but for the two in centavos. */
export interface PagamentoVendaDetalhe {
  id: string;
  /** Code of the payment method. */
  metodo: string;
  metadados: MetadadosPagamento | null;
  valor: number;
  valorRecebido: number;
  /** `valor` less `valorRecebido`: negative when there was change. */
  saldoPendente: number;
  troco: number;
  parcelas: number | null;
  /** ISO. */
  pago_em: string | null;
  /** Due date, yyyy-mm-dd first. */
  prazoPagamento: string | null;
  /** Percent per day. */
  jurosDiaPercentual: number;
  multaPercentual: number;
  diasCarencia: number;
  /** Late charges within `valorRecebido`. */
  jurosCentavosPagos: number;
  multaCentavosPagos: number;
  statusPagamento: StatusPagamento;
  /** The gateway that took an online payment. */
  provedor?: string | null;
}

export interface MetadadosPagamento {
  /** Paid later, against the sale's debt. */
  abatimento?: boolean;
  /** What a partial debt payment left open, and of which payment. */
  abatimento_parcial?: boolean;
  origem_pagamento_id?: string;
  [key: string]: unknown;
}

/** Empty when none was recorded. */
export type StatusPagamento =
  'pendente' | 'aprovado' | 'aprovado_parcial' | 'confirmado' | 'quitado' | 'cancelado' | 'estornado' | '';

/** A row of the sales search; amounts in reais. The local mirror's answer lacks most of the optional fields. */
export interface VendaBusca extends DocumentosFiscaisVenda {
  id: string;
  numero_venda: number | string;
  clienteId: string | null;
  /** The customer's name, the trade name first. */
  cliente: string | null;
  clienteNome?: string | null;
  clienteDocumento?: string | null;
  nomeConsumidor?: string | null;
  cpfConsumidor?: string | null;
  responsavelVenda?: string | null;
  valorTotal: number;
  /** The amount to show: what was received, when that is more than the total. */
  valorExibido: number;
  /** dd/mm/yyyy hh:mm:ss. */
  dataCriacao: string;
  quantidadeItens: number;
  /** Code of the payment method, "pagamento_misto" for several payments. */
  formaPagamento: string;
  parcelas: number | null;
  statusPagamento: StatusPagamentoVenda;
  motivoCancelamento: string | null;
  pagoEm: string | null;
  origemVenda?: OrigemVenda | null;
  origemDeliveryCanal?: string | null;
  modalidadeVenda?: ModalidadeVenda;
  /** A sale of event tickets. */
  venda_ficha?: boolean;
  orcamentoId?: string | null;
  temNotaServico: boolean;
  offline?: boolean;
}

type VendaBuscaRecebida = Omit<VendaBusca, 'formaPagamento' | 'dataCriacao'> &
  Partial<
    Record<'formaPagamento' | 'forma_pagamento' | 'paymentMethod' | 'payment_method', string | null> &
      Record<'dataCriacao' | 'dataVenda' | 'created_at' | 'data_criacao' | 'data', string | null>
  >;

/** An answer may hold a year of sales, and names all of them alike: only where its first row calls for it, each is rewritten. */
export function normalizeVendasBusca(rows: VendaBuscaRecebida[]): VendaBusca[] {
  const isAsNamed = rows[0]?.formaPagamento != null && rows[0].dataCriacao;
  return isAsNamed ? (rows as VendaBusca[]) : rows.map(normalizeVendaBusca);
}

function normalizeVendaBusca(row: VendaBuscaRecebida): VendaBusca {
  const made = row.dataCriacao || row.dataVenda || row.created_at || row.data_criacao || row.data || '';
  return {
    ...row,
    formaPagamento: row.formaPagamento || row.forma_pagamento || row.paymentMethod || row.payment_method || '',
    dataCriacao: made.includes('/') ? made : formatDateTimeSecondsBr(made) || made,
  };
}

/** Exchanges one line of a sale for another product. */
export interface TrocaItemPayload {
  produto_id_novo: string;
  quantidade: number;
  valor_unitario_centavos: number;
  /** Of all units, as their rounded price may miss it. */
  total_centavos: number;
  motivo: string;
  senha_proprietario: string;
  /** How a higher total is paid, when nothing is open on the sale. */
  metodo_diferenca?: string;
  /** yyyy-mm-dd, when that is on credit. */
  prazo_pagamento_diferenca?: string;
  /** How a lower total is given back. */
  forma_devolucao_diferenca?: 'credito' | 'troco';
}

export interface TrocaItemResultado {
  credito_gerado_centavos?: number;
  troco_gerado_centavos?: number;
  /** A charge for the difference. */
  pagamento_gerado_id?: string;
  /** The difference, spread over the open installments. */
  rateado_nas_parcelas_centavos?: number;
}

/** Their payments are debts, store credit or made of several: another method would be another payment. */
export const NON_CORRECTABLE_PAYMENT_METHODS: readonly string[] = [
  'prazo',
  'pre_pago',
  'pagamento_misto',
  'credito_cliente',
  'fiado',
];

/** Whether the method noted for a payment may be put right. Change that was given back can only be cash. */
export function isPaymentCorrectable(
  payment: Pick<PagamentoVendaDetalhe, 'statusPagamento' | 'metodo' | 'provedor' | 'valor'>,
): boolean {
  if (payment.provedor || isOnlinePayment(payment.metodo)) return false;
  if (payment.valor < 0 || !hasStatus(payment, 'aprovado')) return false;
  return !NON_CORRECTABLE_PAYMENT_METHODS.includes(payment.metodo.toLowerCase());
}

/** A sale as an answer tells it: a list may be missing, and some things have other names. */
export type VendaDetalheRecebida = Omit<VendaDetalhe, 'itens' | 'pagamentos'> & {
  itens?: ItemVendaRecebido[] | null;
  items?: ItemVendaRecebido[] | null;
  pagamentos?: PagamentoVendaRecebido[] | null;
};

type ItemVendaRecebido = Partial<ItemVendaDetalhe> & {
  /** Reais. */
  valor_total?: number | null;
  valor_total_centavos?: number | null;
  servico?: { nome?: string | null } | null;
};

type PagamentoVendaRecebido = Omit<PagamentoVendaDetalhe, 'statusPagamento'> & {
  statusPagamento?: StatusPagamento | null;
  status?: StatusPagamento | null;
  status_pagamento?: StatusPagamento | null;
};

export function normalizeVendaDetalhe(received: VendaDetalheRecebida): VendaDetalhe {
  const lines = received.itens?.length ? received.itens : received.items;
  return {
    ...received,
    itens: (lines ?? []).map(normalizeItemVenda),
    pagamentos: (received.pagamentos ?? []).map((payment) => ({
      ...payment,
      statusPagamento: payment.statusPagamento || payment.status || payment.status_pagamento || '',
    })),
  };
}

function normalizeItemVenda(line: ItemVendaRecebido): ItemVendaDetalhe {
  return {
    ...line,
    descricao: line.descricao || line.servico?.nome || '',
    quantidade: line.quantidade ?? 1,
    valorTotal: line.valorTotal ?? line.valor_total ?? (line.valor_total_centavos ?? 0) / 100,
  } as ItemVendaDetalhe;
}

type OpenBalance = Pick<
  VendaDetalhe,
  | 'valorPrincipalPendente'
  | 'valorJurosPendente'
  | 'valorMultaPendente'
  | 'valorAtualizadoPendente'
  | 'valorPendente'
  | 'diasAtraso'
  | 'prazoPagamento'
>;

type PaidCharges = Pick<
  VendaDetalhe,
  'valorPrincipalPago' | 'valorJurosPago' | 'valorMultaPaga' | 'valorTotalPagoComEncargos'
>;

/** What customers see as the total of a sale, in reais: with the late charges that they have paid. */
export function totalWithPaidCharges(sale: Pick<VendaDetalhe, 'valorTotal'> & Partial<PaidCharges>): number {
  const charged = toCentavos(sale.valorTotal) + toCentavos(sale.valorJurosPago) + toCentavos(sale.valorMultaPaga);
  return Math.max(charged, toCentavos(sale.valorTotalPagoComEncargos)) / 100;
}

/** What a sale still owes: its oldest open payment, with today's interest and fine. */
export function openBalance(payments: readonly PagamentoVendaDetalhe[], today: Date = new Date()): OpenBalance {
  const open = payments.find((payment) => hasStatus(payment, 'pendente') && payment.saldoPendente > 0);
  const principalCentavos = toCentavos(open?.saldoPendente);
  const terms = {
    prazo_pagamento: open?.prazoPagamento,
    juros_dia_percentual: open?.jurosDiaPercentual,
    multa_percentual: open?.multaPercentual,
    dias_carencia: open?.diasCarencia,
  };
  const charges = lateCharges(terms, principalCentavos, today);
  const valorPendente = charges.totalAtualizadoCentavos / 100;
  return {
    valorPrincipalPendente: principalCentavos / 100,
    valorJurosPendente: charges.jurosCentavos / 100,
    valorMultaPendente: charges.multaCentavos / 100,
    valorAtualizadoPendente: valorPendente,
    valorPendente,
    diasAtraso: charges.diasAtraso,
    prazoPagamento: open?.prazoPagamento ?? null,
  };
}

/** What came in on payments that were late, and how much of it was interest and fine. */
export function paidCharges(payments: readonly PagamentoVendaDetalhe[]): PaidCharges {
  const charged = payments.filter(
    (payment) => hasStatus(payment, 'aprovado') && (payment.jurosCentavosPagos > 0 || payment.multaCentavosPagos > 0),
  );
  const reais = (centavosOf: (payment: PagamentoVendaDetalhe) => number) =>
    charged.reduce((sum, payment) => sum + centavosOf(payment), 0) / 100;
  return {
    valorPrincipalPago: reais((payment) =>
      Math.max(0, toCentavos(payment.valorRecebido) - payment.jurosCentavosPagos - payment.multaCentavosPagos),
    ),
    valorJurosPago: reais((payment) => payment.jurosCentavosPagos),
    valorMultaPaga: reais((payment) => payment.multaCentavosPagos),
    valorTotalPagoComEncargos: reais((payment) => toCentavos(payment.valorRecebido)),
  };
}

function hasStatus(payment: Pick<PagamentoVendaDetalhe, 'statusPagamento'>, status: StatusPagamento): boolean {
  return payment.statusPagamento?.toLowerCase() === status;
}
