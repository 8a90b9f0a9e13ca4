import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { toCentavos } from '../../data/money.ts';
import { totalWithPaidCharges } from '../../sales/venda-record.ts';
import { saleItemsOf } from '../item-quantity.ts';
import { formatReceiptDateTime, parseServerDate } from '../receipt-dates.ts';
import { type RecordedAmount, recordedCentavos, recordedReais } from '../recorded-amount.ts';
import { type ItemToPrint, type ReceiptItem, receiptItem } from './sale-receipt-items.ts';
import { type PaymentToPrint, type ReceiptPayment, receiptPayment, statusOfPayments } from './sale-receipt-payments.ts';

/**
 * A sale as the server or the local mirror answers it, or as the counter holds it after selling. Each tells some things by
 * other names. Amounts are in reais where the name doesn't say centavos.
 */
export interface SaleToPrint {
  numero_venda?: number | string | null;
  criado_em?: string | null;
  dataCriacao?: string | null;
  origemVenda?: string | null;
  origemDeliveryCanal?: string | null;
  itens?: ItemToPrint[] | null;
  items?: ItemToPrint[] | null;
  payments?: PaymentToPrint[] | null;
  pagamentos?: PaymentToPrint[] | null;
  statusPagamento?: string | null;
  status_pagamento?: string | null;
  valorTotal?: RecordedAmount;
  total_centavos?: RecordedAmount;
  descontoGeralCentavos?: RecordedAmount;
  desconto_geral_centavos?: RecordedAmount;
  comandaCouvertTotalCentavos?: RecordedAmount;
  comandaTaxaServicoTotalCentavos?: RecordedAmount;
  /** "pendencia" prints what the sale still owes. */
  contextoImpressao?: string | null;
  valorJurosPendente?: RecordedAmount;
  valorJurosPago?: RecordedAmount;
  valorJuros?: RecordedAmount;
  valor_juros?: RecordedAmount;
  valorMultaPendente?: RecordedAmount;
  valorMultaPaga?: RecordedAmount;
  valorMulta?: RecordedAmount;
  valor_multa?: RecordedAmount;
  valorAtualizadoPendente?: RecordedAmount;
  valorPendente?: RecordedAmount;
  valor_pendente?: RecordedAmount;
  valorTotalPagoComEncargos?: RecordedAmount;
  clienteId?: string | null;
  clienteNome?: string | null;
  cliente_nome?: string | null;
  nomeConsumidor?: string | null;
  clienteDocumento?: string | null;
  cliente_cpf?: string | null;
  cpfConsumidor?: string | null;
  enderecoConsumidor?: string | null;
}

/** What the receipts tell of a sale. */
export interface ReceiptSale {
  numero: string;
  /** dd/mm/yyyy, hh:mm. */
  data: string;
  /** Where the order came from; empty for a sale in the shop. */
  origem: string;
  itens: ReceiptItem[];
  pagamentos: ReceiptPayment[];
  /** Lower case; empty when nothing is known. */
  status: string;
  /** Before cover, service fee and discount; null for a sale with none of them. */
  subtotalCentavos: number | null;
  couvertCentavos: number;
  taxaServicoCentavos: number;
  descontoCentavos: number;
  totalCentavos: number;
  multaCentavos: number;
  jurosCentavos: number;
  /** With the late charges; of a debt, what is still open. */
  totalDevidoCentavos: number;
  recebidoCentavos: number;
  trocoCentavos: number;
}

export function receiptSale(sale: SaleToPrint, formas: readonly FormaPagamento[]): ReceiptSale {
  const time = parseServerDate(sale.criado_em) ?? parseServerDate(sale.dataCriacao) ?? new Date();
  const paymentsToPrint = sale.payments ?? sale.pagamentos ?? [];
  const pagamentos = paymentsToPrint.map((payment) => receiptPayment(payment, formas));
  const ownStatus = sale.statusPagamento || sale.status_pagamento;
  const totalCentavos = recordedReais(sale.valorTotal) ?? recordedCentavos(sale.total_centavos) ?? 0;
  return {
    numero: String(sale.numero_venda ?? `VD${String(time.getTime()).slice(-6)}`),
    data: formatReceiptDateTime(time),
    origem: originLabel(sale),
    itens: saleItemsOf(sale).map(receiptItem),
    pagamentos,
    status: ownStatus?.toLowerCase() || statusOfPayments(pagamentos, totalCentavos),
    ...stepsToTotal(sale, totalCentavos),
    totalCentavos,
    ...chargesOf(sale, totalCentavos),
    recebidoCentavos: pagamentos.reduce((sum, { recebidoCentavos }) => sum + recebidoCentavos, 0),
    trocoCentavos: pagamentos.reduce((sum, { trocoCentavos }) => sum + trocoCentavos, 0),
  };
}

function originLabel({ origemVenda, origemDeliveryCanal }: SaleToPrint): string {
  if (origemVenda !== 'delivery') return '';
  return origemDeliveryCanal === 'ifood' ? 'iFood' : 'Delivery (Tolvarin)';
}

/** Cover and service fee are those of the comandas that the sale closed. */
function stepsToTotal(sale: SaleToPrint, totalCentavos: number) {
  const couvertCentavos = recordedCentavos(sale.comandaCouvertTotalCentavos) ?? 0;
  const taxaServicoCentavos = recordedCentavos(sale.comandaTaxaServicoTotalCentavos) ?? 0;
  const descontoCentavos = recordedCentavos(sale.descontoGeralCentavos ?? sale.desconto_geral_centavos) ?? 0;
  const extras = couvertCentavos + taxaServicoCentavos;
  const subtotalCentavos = extras > 0 || descontoCentavos > 0 ? totalCentavos + descontoCentavos - extras : null;
  return { subtotalCentavos, couvertCentavos, taxaServicoCentavos, descontoCentavos };
}

/** The interest and fine that a debt has run up, or those that were paid. */
function chargesOf(sale: SaleToPrint, totalCentavos: number) {
  const isDebt = sale.contextoImpressao === 'pendencia';
  const interest = isDebt ? sale.valorJurosPendente : sale.valorJurosPago;
  const fine = isDebt ? sale.valorMultaPendente : sale.valorMultaPaga;
  const jurosCentavos = recordedReais(interest ?? sale.valorJuros ?? sale.valor_juros) ?? 0;
  const multaCentavos = recordedReais(fine ?? sale.valorMulta ?? sale.valor_multa) ?? 0;

  const charged = totalCentavos + jurosCentavos + multaCentavos;
  const open = recordedReais(sale.valorAtualizadoPendente ?? sale.valorPendente ?? sale.valor_pendente) ?? 0;
  const paid = totalWithPaidCharges({
    valorTotal: totalCentavos / 100,
    valorJurosPago: jurosCentavos / 100,
    valorMultaPaga: multaCentavos / 100,
    valorTotalPagoComEncargos: (recordedReais(sale.valorTotalPagoComEncargos) ?? 0) / 100,
  });
  const totalDevidoCentavos = isDebt ? open || charged : toCentavos(paid);
  return { jurosCentavos, multaCentavos, totalDevidoCentavos };
}
