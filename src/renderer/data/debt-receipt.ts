import type { ReciboAbatimento } from '../sales/conta-receber-record.ts';
import { parseDateBr } from './dates.ts';
import { roundCentavos } from './money.ts';
import { finiteNumber } from './numbers.ts';
import { parseStoredJson } from './offline/local-rows.ts';
import { latestStatusByPagamento } from './payment-status.ts';

/** A payment of the sale, as a row of `usuario_pagamentos_venda`. */
interface PaymentRow {
  id?: unknown;
  metodo?: unknown;
  valor_centavos?: unknown;
  recebido_centavos?: unknown;
  juros_centavos?: unknown;
  multa_centavos?: unknown;
  metadados?: unknown;
  pago_em?: unknown;
  criado_em?: unknown;
}

interface StatusRow {
  pagamento_id?: unknown;
  status?: unknown;
  criado_em?: unknown;
}

/** What a receipt tells of one debt payment; the sale's own data come from the sale. */
export type DebtReceipt = Omit<ReciboAbatimento, 'venda_id' | 'numero_venda' | 'total_venda' | 'cliente_nome'>;

/**
 * The last debt payment at `moment`, as things stood then: told by the sale's payments, with what has happened since left out.
 * Null when there was none.
 */
export function debtReceipt(
  payments: readonly PaymentRow[],
  statuses: readonly StatusRow[],
  moment: unknown,
): DebtReceipt | null {
  const asked = timeOf(moment);
  const received = payments.filter(
    (payment) => isDebtPayment(payment) && timeOf(payment.pago_em) <= asked + 2 * SECOND,
  );
  if (received.length === 0) return null;

  const latestTime = Math.max(...received.map(({ pago_em }) => timeOf(pago_em)));
  // Installments paid at one go follow each other closely, and then only the exact time tells which of them is meant.
  const isOneOfSeveral =
    received.some(({ pago_em }) => timeOf(pago_em) === asked) &&
    countSettled(payments, statuses, asked - SECOND, latestTime + SECOND) > 1;
  const paidAt = isOneOfSeveral ? asked : latestTime;
  const tolerance = isOneOfSeveral ? 0 : SECOND;
  const until = paidAt + tolerance;
  // Several methods at once leave a payment each.
  const parts = received.filter(({ pago_em }) => Math.abs(timeOf(pago_em) - paidAt) <= tolerance);
  const known = payments.filter(({ criado_em }) => timeOf(criado_em) <= until);
  const latest = latestStatusByPagamento(statuses.filter(({ criado_em }) => timeOf(criado_em) <= until));
  const pending = known.filter(({ id }) => latest.get(String(id))?.status === 'pendente');
  const leftOpen = pending.filter(({ criado_em }) => timeOf(criado_em) >= paidAt - tolerance);

  const valor_abatido_centavos = sum(parts, ({ valor_centavos }) => valor_centavos);
  const valor_restante = sum(pending, openCentavos);
  return {
    pago_em: new Date(paidAt).toISOString(),
    valor_abatido_centavos,
    metodo: new Set(parts.map(({ metodo }) => metodo)).size > 1 ? 'pagamento_misto' : String(parts[0]?.metodo ?? ''),
    valor_juros_centavos: sum(parts, ({ juros_centavos }) => juros_centavos),
    valor_multa_centavos: sum(parts, ({ multa_centavos }) => multa_centavos),
    total_atualizado_centavos: valor_abatido_centavos + sum(leftOpen, openCentavos),
    recebido_total: sum(known, receivedCentavos),
    valor_restante,
    quitado: valor_restante === 0,
  };
}

/** How many debts were paid off or renegotiated in this time. */
function countSettled(payments: readonly PaymentRow[], statuses: readonly StatusRow[], from: number, until: number) {
  const debts = new Set(payments.filter(({ metodo }) => metodo === 'prazo').map(({ id }) => String(id)));
  return statuses.filter(({ pagamento_id, status, criado_em }) => {
    const time = timeOf(criado_em);
    return status === 'aprovado' && debts.has(String(pagamento_id)) && time >= from && time <= until;
  }).length;
}

/** What a payment brought; cash comes with its change. */
export function receivedCentavos({ recebido_centavos, valor_centavos }: PaymentRow): number {
  return Math.min(finiteNumber(recebido_centavos), finiteNumber(valor_centavos));
}

function openCentavos({ recebido_centavos, valor_centavos }: PaymentRow): number {
  return Math.max(0, finiteNumber(valor_centavos) - finiteNumber(recebido_centavos));
}

export function isDebtPayment({ metadados }: PaymentRow): boolean {
  return (parseStoredJson(metadados) as { abatimento?: boolean } | null)?.abatimento === true;
}

/** NaN, which no comparison holds for, when there is none. */
function timeOf(value: unknown): number {
  return parseDateBr(value).getTime();
}

function sum<Row>(rows: readonly Row[], centavosOf: (row: Row) => unknown): number {
  return rows.reduce((total, row) => total + roundCentavos(finiteNumber(centavosOf(row))), 0);
}

const SECOND = 1000;
