import { formatDateBR, parseDateValue } from '../../data/dates.ts';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { formatQuantity } from '../../printing/item-quantity.ts';
import { formatSaleDateTime } from '../sale-date-time.ts';
import type { ItemVendaDetalhe, OrigemVenda, PagamentoVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import { daysOverdue, isCalledOff, isPending } from './sale-standing.ts';

export function originText({ origemVenda, comandaNumero }: VendaDetalhe): string {
  if (origemVenda === 'comanda' && comandaNumero) return `Comanda #${comandaNumero}`;
  return (origemVenda && origins[origemVenda]) || 'PDV';
}

const origins: Partial<Record<OrigemVenda, string>> = {
  comanda: 'Comanda',
  delivery: 'Delivery',
  agendamento: 'Agendamento',
  orcamento: 'Orçamento',
  contrato: 'Contrato',
  hospedagem: 'Hospedagem',
};

export function itemName(item: ItemVendaDetalhe): string {
  return item.produto?.nome || item.descricao || 'Produto';
}

/** 2 un, 0,75 kg, 12,5 m, 1 combo. */
export function quantityText(item: ItemVendaDetalhe): string {
  return `${formatQuantity(item.quantidade)} ${item.produtoComboId ? 'combo' : itemUnit(item)}`;
}

/** A fraction of something that names no unit of its own was weighed. */
export function itemUnit(item: ItemVendaDetalhe): string {
  const { unidade, unidadeMedida, unidade_medida, unidade_medida_nome, unidadeDescricao, produto } = item;
  const unit =
    unidade || unidadeMedida || unidade_medida || unidade_medida_nome || unidadeDescricao || produto?.unidade || 'un';
  const isWeighed = /kg/i.test(unit) || (Number(item.quantidade) % 1 > 0 && /un/i.test(unit));
  return isWeighed ? 'kg' : unit;
}

/** A step from the items to the total. */
export interface TotalsRow {
  label: string;
  sign?: '+' | '-';
  centavos: number;
}

/** None when the items make the total by themselves. */
export function totalsRows(sale: VendaDetalhe): TotalsRow[] {
  const itemsCentavos = sale.itens.reduce((sum, { valorTotal }) => sum + toCentavos(valorTotal), 0);
  const totalCentavos = toCentavos(sale.valorTotal);
  const people = Number(sale.comandaCouvertQuantidadePessoas);
  const percent = Number(sale.comandaTaxaServicoPercentual);
  const steps: TotalsRow[] = [
    {
      label: people > 0 ? `Couvert (${people} ${people === 1 ? 'pessoa' : 'pessoas'})` : 'Couvert',
      sign: '+',
      centavos: Number(sale.comandaCouvertTotalCentavos),
    },
    {
      label: percent > 0 ? `Taxa de serviço (${percent.toFixed(0)}%)` : 'Taxa de serviço',
      sign: '+',
      centavos: Number(sale.comandaTaxaServicoTotalCentavos),
    },
    { label: 'Multa', sign: '+', centavos: toCentavos(sale.valorMultaPaga) },
    { label: 'Juros', sign: '+', centavos: toCentavos(sale.valorJurosPago) },
    { label: 'Desconto', sign: '-', centavos: Number(sale.comandaDescontoCentavos) || itemsCentavos - totalCentavos },
  ];
  const shown = steps.filter(({ centavos }) => centavos > 0);
  if (shown.length === 0) return [];

  // The sale's own total has the comanda's extras and the discount in it already.
  const hasOnlyCharges = shown.every(({ label }) => label === 'Multa' || label === 'Juros');
  return [{ label: 'Subtotal', centavos: hasOnlyCharges ? totalCentavos : itemsCentavos }, ...shown];
}

/** What stands under a payment's name. */
export function paymentNotes(payment: PagamentoVendaDetalhe, today = new Date()): string[] {
  const { prazoPagamento, pago_em, troco, valorRecebido, parcelas } = payment;
  const pending = isPending(payment);
  return [
    pending && prazoPagamento && dueText(prazoPagamento, today),
    !pending && isDebtPayment(payment) && pago_em && `pago em ${formatSaleDateTime(pago_em)}`,
    troco > 0 && `Recebido ${formatCurrency(valorRecebido)} · troco ${formatCurrency(troco)}`,
    Number(parcelas) > 1 && `${parcelas}×`,
  ].flatMap((note) => note || []);
}

/** Made later, against what the sale owed. */
export function isDebtPayment(payment: PagamentoVendaDetalhe): boolean {
  return Boolean(payment.metadados?.abatimento) && !isCalledOff(payment);
}

/** The day as it was written, whatever zone its time names; empty for what can't be read. */
export function formatDueDate(dueDate: string): string {
  const date = parseDateValue(dueDate.slice(0, 'yyyy-mm-dd'.length));
  return date ? formatDateBR(date) : '';
}

export function daysText(days: number): string {
  return days === 1 ? '1 dia' : `${days} dias`;
}

function dueText(dueDate: string, today: Date): string {
  const days = daysOverdue(dueDate, today);
  return days > 0 ? `Vencida há ${daysText(days)} (${formatDueDate(dueDate)})` : `Vence ${formatDueDate(dueDate)}`;
}
