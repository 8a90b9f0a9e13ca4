import { isAxiosError } from 'axios';
import { toCentavos } from '../../../data/money.ts';
import { isServerRefusal } from '../../../data/network-failure.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import { recordUnlinkedPix } from '../../../sale/payment/pix/record-unlinked-pix.ts';
import type { PagamentoVenda } from '../../../sale/venda-payload-record.ts';
import { sharedClosingExtras } from '../../closing-extras-rules.ts';
import {
  fecharComanda,
  fecharComandasLote,
  listarPagamentosParciais,
  registrarPagamentosParciais,
} from '../../comanda-fechamento.ts';
import type {
  ComandaFechamentoResultado,
  ComandaPagamentosParciaisResultado,
} from '../../comanda-fechamento-record.ts';
import type { Comanda } from '../../comanda-record.ts';
import { listarComandas } from '../../comandas.ts';
import { buscarConfiguracoesComandas } from '../../comandas-configuracoes.ts';
import { adicionaisOf, hasFixedExtras } from '../bill.ts';
import { type ComandaPix, forgetComandaPix, keepComandaPix, paidBill, paysSeveral } from './kept-comanda-pix.ts';

type Closed = Pick<ComandaFechamentoResultado, 'venda' | 'comanda'>;

export interface BookedPix {
  /** The bill that it closed as a whole. */
  closed: Closed | null;
  /** What is still to be charged: the bill has grown while the guest paid. */
  openCentavos: number;
  /** What the guest gets back in cash: it has shrunk. */
  excessCentavos: number;
  /** No other tab has booked it before, so what follows is this one's. */
  isFirst: boolean;
}

/** The payment goes under its charge's own id, so that no retry, reload or other tab books it twice. */
export async function bookComandaPix(pix: ComandaPix, pagamento: PagamentoVenda): Promise<BookedPix> {
  const booked = pix.parts ? await bookParts(pix, pagamento, { isRetry: true }) : await close(pix, pagamento);
  return { ...booked, isFirst: forgetComandaPix(pix) };
}

type Booking = Omit<BookedPix, 'isFirst'>;

async function close(pix: ComandaPix, pagamento: PagamentoVenda): Promise<Booking> {
  const { comandaIds, adicionais, extrasCentavos, charge } = pix;
  const payment = { pagamentos: [pagamento], adicionais, offline_id: charge.created.gateway_payment_id };
  const [id = ''] = comandaIds;
  try {
    const closed = paysSeveral(pix)
      ? await fecharComandasLote({ ...payment, comanda_ids: comandaIds })
      : await fecharComanda(id, payment);
    const excess = excessOf(closed, pagamento.valor_centavos);
    // A server that doesn't know the extras of a batch leaves them out of its sale.
    const excessCentavos = paysSeveral(pix) && excess === extrasCentavos ? 0 : excess;
    return { closed, openCentavos: 0, excessCentavos };
  } catch (error) {
    if (!isServerRefusal(error)) throw error;
    const open = (await listarComandas({ status: 'aberta' })).filter((comanda) => comandaIds.includes(comanda.id));
    // A first try whose answer was lost may have closed them: a sale of its own would count the money twice.
    const isUnbooked = open.length > 0 || ['PAGAMENTO_INSUFICIENTE', ...withoutBill].includes(refusalCode(error));
    if (!isUnbooked) throw error;
    const parted = { ...pix, parts: await shareOut(pix, open, pagamento.valor_centavos) };
    // A retry must book the same parts.
    keepComandaPix(parted);
    return bookParts(parted, pagamento);
  }
}

async function shareOut(pix: ComandaPix, open: readonly Comanda[], centavos: number): Promise<ComandaPix['parts']> {
  const { adicionais } = pix;
  // What a single comanda owes isn't known before this payment has fixed its extras.
  if (!paysSeveral(pix)) return open.map(({ id }) => ({ comandaId: id, centavos, adicionais }));
  const bills = await Promise.all(
    open.map(async ({ id }) => ({ comandaId: id, ...(await listarPagamentosParciais(id)) })),
  );
  // A comanda that the discount pays whole would get no part, and stay open.
  bills.sort((one, other) => other.subtotal_centavos - one.subtotal_centavos);
  const subtotals = bills.map((bill) => (hasFixedExtras(bill) ? null : bill.subtotal_centavos));
  const shares = sharedClosingExtras(subtotals, adicionais, await buscarConfiguracoesComandas());
  let left = centavos;
  const parts = bills.map(({ comandaId, saldo_restante_centavos }, place) => {
    const extras = shares[place];
    const part = Math.min(left, extras?.total_centavos ?? saldo_restante_centavos);
    left -= part;
    return { comandaId, centavos: part, adicionais: extras ? adicionaisOf(extras) : undefined };
  });
  return parts.filter((part) => part.centavos > 0);
}

/** What no open comanda takes becomes a sale of its own. */
async function bookParts(pix: ComandaPix, pagamento: PagamentoVenda, { isRetry = false } = {}): Promise<Booking> {
  const { parts = [], charge } = pix;
  const chargeId = charge.created.gateway_payment_id;
  let left = pagamento.valor_centavos;
  const booked: Booking = { closed: null, openCentavos: 0, excessCentavos: 0 };
  for (const { comandaId, centavos, adicionais } of parts) {
    const part = { ...pagamento, valor_centavos: centavos, recebido_centavos: centavos };
    const body = { pagamentos: [part], adicionais, offline_id: `${chargeId}:${comandaId}` };
    try {
      const { venda, comanda, saldo_restante_centavos } =
        (isRetry && (await findTakenPart(comandaId, part))) || (await registrarPagamentosParciais(comandaId, body));
      if (venda && parts.length === 1) booked.closed = { venda, comanda };
      if (venda) booked.excessCentavos += excessOf({ venda, comanda });
      booked.openCentavos += saldo_restante_centavos;
      left -= centavos;
    } catch (error) {
      if (!withoutBill.includes(refusalCode(error))) throw error;
    }
  }
  if (left > 0) await recordUnlinkedPix(paidBill(pix), { ...pagamento, valor_centavos: left }, `${chargeId}:venda`);
  return booked;
}

/**
 * A part that an earlier try has booked, though its answer may have been lost: a server that doesn't know the id would take it
 * again. No other partial payment is made by PIX Online.
 */
async function findTakenPart(
  comandaId: string,
  part: PagamentoVenda,
): Promise<ComandaPagamentosParciaisResultado | undefined> {
  const { pagamentos, saldo_restante_centavos } = await listarPagamentosParciais(comandaId);
  const isTaken = pagamentos.some(
    ({ metodo, valor_centavos }) => metodo === part.metodo && valor_centavos === part.valor_centavos,
  );
  return isTaken ? { fechada: false, venda: null, saldo_restante_centavos } : undefined;
}

/** The comanda tells what its parts had paid; `centavos` came on top of them. A centavo comes from rounded shares. */
function excessOf({ venda, comanda }: Closed, centavos = 0): number {
  const total = venda.total_centavos ?? toCentavos(venda.valorTotal);
  const excess = centavos + finiteNumber(comanda?.soma_paga_parcial_centavos) - total;
  return excess > 1 ? excess : 0;
}

function refusalCode(error: unknown): string {
  return (isAxiosError<{ erro?: string }>(error) && error.response?.data?.erro) || '';
}

/** Closed or cancelled elsewhere, or left without an item. */
const withoutBill = ['COMANDA_FECHADA', 'COMANDA_VAZIA'];
