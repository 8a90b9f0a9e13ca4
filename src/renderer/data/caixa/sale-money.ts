import type { MetadadosPagamento } from '../../sales/venda-record.ts';
import { groupById } from '../group-by-id.ts';
import { finiteNumber } from '../numbers.ts';
import { isDeleted, parseStoredJson } from '../offline/local-rows.ts';
import { needsCustomer } from '../payment-codes.ts';
import { latestStatusByPagamento } from '../payment-status.ts';

type Row = Readonly<Record<string, unknown>>;

/** What came into a register for a payment at one time or, below zero, left its figures again. */
export interface MovimentoPagamento {
  criado_em: string;
  valor_centavos: number;
  taxa_centavos: number;
  /** Whose register it was. Absent: the seller's. */
  responsavel_id?: string;
  /** Given back as store credit: the money itself stayed in the register. */
  virou_credito?: boolean;
}

/** A movement with all that a summary asks about it. */
export interface SaleMoney {
  time: unknown;
  responsavelId: string;
  /** Null while the comanda that was paid in part is open. */
  venda: { id: string; criado_em: unknown } | null;
  pagamentoId: string;
  metodo: string;
  valorCentavos: number;
  taxaCentavos: number;
  /** Left as store credit. */
  isToCredit: boolean;
}

/** All that the payments of sales ever moved. Each movement counts in the shift of its own time. */
export function saleMoney(vendas: readonly Row[], pagamentos: readonly Row[], statuses: readonly Row[]): SaleMoney[] {
  const paymentsOf = groupById(pagamentos.filter(isOfTheSaleItself), ({ venda_id }) => venda_id);
  const latest = latestStatusByPagamento(statuses);
  return vendas.flatMap((venda) => {
    if (isDeleted(venda)) return [];
    const { id, criado_em, responsavel_venda_id, total_centavos } = venda;
    // A sale that came without its payments was paid somehow.
    const payments = paymentsOf.get(String(id)) ?? [{ id, valor_centavos: total_centavos }];
    return payments.flatMap((payment) => {
      const made = { ...payment, criado_em: payment.criado_em || criado_em };
      const moves = paymentMoves(made, latest.get(String(payment.id)));
      return moneyOf(payment, moves, { id: String(id), criado_em }, String(responsavel_venda_id));
    });
  });
}

export function moneyOf(
  { id, metodo }: Row,
  moves: readonly MovimentoPagamento[],
  venda: SaleMoney['venda'],
  seller: string,
): SaleMoney[] {
  return moves.map(({ criado_em, valor_centavos, taxa_centavos, responsavel_id = seller, virou_credito = false }) => ({
    time: criado_em,
    responsavelId: responsavel_id,
    venda,
    pagamentoId: String(id),
    metodo: String(metodo ?? ''),
    valorCentavos: valor_centavos,
    taxaCentavos: taxa_centavos,
    isToCredit: virou_credito,
  }));
}

/** As they were noted, or else as amount and status tell them: taken once and, when it was undone, given back. */
export function paymentMoves(payment: Row, latestStatus: Row | undefined): MovimentoPagamento[] {
  const noted = parseStoredJson(payment.movimentos);
  if (Array.isArray(noted)) return noted;
  const valor_centavos = finiteNumber(payment.valor_centavos);
  const taxa_centavos = finiteNumber(payment.taxa_centavos);
  const taken = { criado_em: String(payment.criado_em), valor_centavos, taxa_centavos };
  if (!isUndone(latestStatus?.status)) return [taken];
  const criado_em = String(latestStatus?.criado_em);
  return [taken, { criado_em, valor_centavos: -valor_centavos, taxa_centavos: -taxa_centavos }];
}

export function isUndone(status: unknown): boolean {
  return ['cancelado', 'estornado'].includes(String(status ?? '').toLowerCase());
}

/**
 * Whether undoing a payment moves money at the shop: it is given back or, below zero, was change that comes back. A debt and store
 * credit are settled on the customer's account.
 */
export function isGivenBack({ metodo, valor, status }: { metodo: string; valor: number; status: unknown }): boolean {
  return valor !== 0 && !needsCustomer(metodo) && !isUndone(status);
}

/** What is paid on a debt later counts as a debt receipt, in the shift in which it comes in. */
export function isOfTheSaleItself({ metadados }: { metadados?: unknown }): boolean {
  const marks = parseStoredJson(metadados) as MetadadosPagamento | null;
  return !marks?.abatimento && !marks?.abatimento_parcial;
}
