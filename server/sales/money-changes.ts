import {
  isOfTheSaleItself,
  isUndone,
  type MovimentoPagamento,
  paymentMoves,
} from '../../src/renderer/data/caixa/sale-money.ts';
import { isCash, needsCustomer } from '../../src/renderer/data/payment-codes.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { moveDrawer, type OpenShift, openShiftOf } from './cash-register.ts';
import { type PagamentoVenda, statusOf, type Venda } from './records/vendas.ts';

interface Change {
  /** As an entry or a withdrawal names it. */
  reason: string;
  /** What the customer gets back stays in the shop, as store credit. */
  toCredit?: boolean;
}

/**
 * Books what a sale's changed payments move, in the shift of the change alone. What this shift took in for the sale comes off
 * its own sales again. What an earlier one took stays there: cash becomes an entry or a withdrawal, and another method changes
 * this shift's sales. What was paid on a debt is given back by a withdrawal.
 */
export function bookPayments(
  call: LoggedInCall,
  venda: Pick<Venda, 'criado_em' | 'responsavel_venda_id' | 'pagamentos'>,
  pagamentos: readonly PagamentoVenda[],
  { reason, toCredit = false }: Change,
) {
  const seller = venda.responsavel_venda_id;
  const shift = openShiftOf(call) ?? (toCredit ? null : shiftThatTook(call, venda.criado_em, seller));
  const isOurSale = isOfShift(shift, venda.criado_em, seller);
  const known = new Map(venda.pagamentos.map((pagamento) => [pagamento.id, pagamento]));
  let drawer = 0;
  let inOtherWays = 0;
  let credit = 0;

  const booked = pagamentos.map((pagamento) => {
    const before = known.get(pagamento.id);
    const centavos = worthOf(pagamento).centavos - worthOf(before).centavos;
    const movesMoney = !needsCustomer(pagamento.metodo);
    if (centavos === 0) return pagamento;
    if (!isOfTheSaleItself(pagamento)) {
      if (movesMoney && !toCredit) {
        drawer += centavos;
        if (!isCash(pagamento.metodo)) inOtherWays -= centavos;
      }
      return pagamento;
    }

    const moves = before ? movesOf(before) : [];
    const isTakenBack = before && centavos < 0;
    const ofThisShift = isTakenBack ? Math.max(centavos, -takenIn(shift, moves, seller)) : isOurSale ? centavos : 0;
    const ofEarlierOnes = movesMoney && !toCredit ? centavos - ofThisShift : 0;
    if (movesMoney && toCredit) credit -= ofThisShift;
    if (isCash(pagamento.metodo)) drawer += ofEarlierOnes;
    const valor_centavos = ofThisShift + (isCash(pagamento.metodo) ? 0 : ofEarlierOnes);
    // The fee on money that stays was paid all the same.
    const taxa_centavos = toCredit ? 0 : worthOf(pagamento).fee - worthOf(before).fee;
    const move = {
      criado_em: call.now,
      valor_centavos,
      taxa_centavos,
      responsavel_id: shift?.responsavelId ?? call.caller.author.id,
      ...(toCredit && { virou_credito: true }),
    };
    return { ...pagamento, movimentos: valor_centavos === 0 ? moves : [...moves, move] };
  });
  const cash = drawer + inOtherWays;
  // Cash that comes in is an entry of its own beside what goes back by Pix or the like.
  if (cash > 0) moveDrawer(call, cash, reason);
  moveDrawer(call, cash > 0 ? -inOtherWays : drawer, reason, inOtherWays);
  return { pagamentos: booked, creditCentavos: credit };
}

/** Gives back what was taken before there was a sale, and answers the movements of both. */
export function bookReturn(
  call: LoggedInCall,
  { metodo, movimentos }: { metodo: string; movimentos: readonly MovimentoPagamento[] },
  reason: string,
): MovimentoPagamento[] {
  const [first] = movimentos;
  const shift =
    openShiftOf(call) ?? (first?.responsavel_id ? shiftThatTook(call, first.criado_em, first.responsavel_id) : null);
  const responsavel_id = shift?.responsavelId ?? call.caller.author.id;
  const back = movimentos.map((taken) => ({
    criado_em: call.now,
    valor_centavos: -taken.valor_centavos,
    taxa_centavos: -taken.taxa_centavos,
    responsavel_id,
  }));
  if (!isCash(metodo) || takenIn(shift, movimentos, responsavel_id) > 0) return [...movimentos, ...back];
  moveDrawer(
    call,
    back.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0),
    reason,
  );
  return [...movimentos];
}

/** An owner whose own register is closed gives back what lies in the one that took it, if that is still open. */
function shiftThatTook(call: LoggedInCall, time: string, id: string): OpenShift | null {
  const shift = openShiftOf(call, { id, colaborador_id: id === call.caller.ownerId ? null : id });
  return isOfShift(shift, time, id) ? shift : null;
}

function movesOf({ statuses, ...pagamento }: PagamentoVenda): MovimentoPagamento[] {
  return paymentMoves({ ...pagamento }, { ...statuses.at(-1) });
}

function worthOf(pagamento: PagamentoVenda | undefined) {
  if (!pagamento || isUndone(statusOf(pagamento))) return { centavos: 0, fee: 0 };
  return { centavos: pagamento.valor_centavos, fee: pagamento.taxa_centavos };
}

function takenIn(shift: OpenShift | null, moves: readonly MovimentoPagamento[], seller: string): number {
  return moves
    .filter(({ criado_em, responsavel_id = seller }) => isOfShift(shift, criado_em, responsavel_id))
    .reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}

function isOfShift(shift: OpenShift | null, time: string, responsavelId: string): boolean {
  return shift !== null && time >= shift.since && [null, responsavelId].includes(shift.responsavelId);
}
