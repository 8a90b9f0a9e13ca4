import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { documentTypeLabel } from '../document-type-label.ts';
import type { Html } from '../html.ts';
import { formatComandaDate, formatTimeHHmm } from '../receipt-dates.ts';
import { formatCentavosBRLComanda, formatServiceFeePercent } from '../receipt-money.ts';
import { type ValueRow, valueTable } from '../value-table.ts';
import type { ComandaReceiptData } from './comanda-receipt-record.ts';

/** Where, who and when. */
export function comandaFactsTable(comanda: ComandaReceiptData): Html {
  const { mesa_numero, cliente_nome, cliente_cpf, checkin_previsto, checkout_previsto, data_fechamento, status } =
    comanda;
  return valueTable([
    Boolean(mesa_numero) && fact(comanda.mesaLabel || 'MESA', mesa_numero),
    Boolean(cliente_nome) && fact('CLIENTE', cliente_nome),
    Boolean(cliente_cpf) && fact(documentTypeLabel(cliente_cpf), formatCpfCnpj(cliente_cpf ?? '')),
    fact(comanda.responsavelLabel || 'GARCOM', comanda.responsavel_nome || getStoredUser()?.nome || '---'),
    Boolean(checkin_previsto) && fact('CHECK-IN', formatComandaDate(checkin_previsto)),
    Boolean(checkout_previsto) && fact('CHECK-OUT', formatComandaDate(checkout_previsto)),
    fact('DATA', formatComandaDate(comanda.data_abertura)),
    fact('HORA CHEGADA', formatTimeHHmm(comanda.data_abertura) || '--'),
    Boolean(data_fechamento) && fact('HORA SAIDA', formatTimeHHmm(data_fechamento) || '--'),
    Boolean(status) && status?.toLowerCase() !== 'aberta' && fact('STATUS', status?.toUpperCase()),
  ]);
}

export function comandaTotalsTable(comanda: ComandaReceiptData): Html {
  const couvert = comanda.couvert_total_centavos ?? 0;
  const serviceFee = comanda.taxa_servico_total_centavos ?? 0;
  const discount = comanda.desconto_centavos ?? 0;
  const feePercent = formatServiceFeePercent(comanda.taxa_servico_percentual);
  return valueTable([
    couvert > 0 && {
      label: `COUVERT${persons(comanda.couvert_quantidade_pessoas)}`,
      value: formatCentavosBRLComanda(couvert),
    },
    serviceFee > 0 && { label: `TAXA DE SERVIÇO (${feePercent})`, value: formatCentavosBRLComanda(serviceFee) },
    discount > 0 && { label: 'DESCONTO', value: `- ${formatCentavosBRLComanda(discount)}` },
    { label: 'TOTAL', value: formatCentavosBRLComanda(comanda.total_centavos), mark: 'total' },
    ...buildPartialPaymentRows(comanda),
  ]);
}

function persons(count: number | null | undefined): string {
  return count ? ` (${count} ${count === 1 ? 'PESSOA' : 'PESSOAS'})` : '';
}

/** What the guests have paid already, and what is left. */
export function buildPartialPaymentRows({ pagamentosParciais, saldoRestanteCentavos }: ComandaReceiptData): ValueRow[] {
  const rows: ValueRow[] = (pagamentosParciais ?? []).map(({ participante, metodo_label, valor_centavos }) => ({
    label: participante ? `${participante.toUpperCase()} - ${metodo_label}` : metodo_label,
    value: formatCentavosBRLComanda(valor_centavos),
  }));
  if (rows.length > 0) rows.unshift({ label: 'JA PAGO', mark: 'bold' });
  const left = saldoRestanteCentavos ?? 0;
  if (left > 0) rows.push({ label: 'RESTANTE A PAGAR', value: formatCentavosBRLComanda(left), mark: 'total' });
  return rows;
}

function fact(label: string, value: ValueRow['value']): ValueRow {
  return { label: `${label}:`, value };
}
