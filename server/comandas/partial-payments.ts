import { randomUUID } from 'node:crypto';
import { isCash, isOnlinePayment } from '../../src/renderer/data/payment-codes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { bookPayments, bookReturn } from '../sales/money-changes.ts';
import type { PagamentoVenda } from '../sales/records/vendas.ts';
import { giveChange } from '../sales/sale-amending.ts';
import { paymentMaker } from '../sales/sale-payments.ts';
import type { Paid, PartialPaymentBody } from './comanda-bodies.ts';
import type { Comanda, PagamentoParcial } from './records/comandas.ts';

export function takePart(call: LoggedInCall, payment: PartialPaymentBody['pagamentos'][number]): PagamentoParcial {
  const { metodo, valor_centavos, recebido_centavos = valor_centavos, participante = null, externo_id } = payment;
  const { criado_em, taxa_centavos } = paymentMaker(call)({ metodo, valor_centavos });
  const taken = { criado_em, valor_centavos, taxa_centavos, responsavel_id: call.caller.author.id };
  return { id: randomUUID(), metodo, valor_centavos, recebido_centavos, participante, externo_id, movimentos: [taken] };
}

/** What the comanda keeps once some of its parts have been given back. */
export function returnParts(call: LoggedInCall, comanda: Comanda, isReturned: (part: PagamentoParcial) => boolean) {
  const { numero, pagamentos_parciais, pagamentos_devolvidos = [] } = comanda;
  const returned = pagamentos_parciais.filter(isReturned).map(({ movimentos = [], ...part }) => ({
    ...part,
    movimentos: bookReturn(call, { ...part, movimentos }, `Estorno na comanda #${numero}`),
  }));
  return {
    pagamentos_parciais: pagamentos_parciais.filter((part) => !isReturned(part)),
    pagamentos_devolvidos: [...pagamentos_devolvidos, ...returned],
  };
}

/** As the sale keeps it: taken when it was taken, by whoever took it. */
export function paymentOfPart(call: LoggedInCall, part: PagamentoParcial): PagamentoVenda {
  const { id, metodo, valor_centavos, recebido_centavos, externo_id, movimentos } = part;
  const { company } = call;
  const now = movimentos?.[0]?.criado_em ?? call.now;
  const given = { metodo, valor_centavos, recebido_centavos, troco_centavos: changeOf(part), externo_id };
  return { ...paymentMaker({ ...call, company, now })(given), id, movimentos };
}

/** Two cashiers may charge one bill in the same moment. What was paid online can't be refused any more. */
export function demandPaidOnline(pagamentos: readonly Paid[]): void {
  if (pagamentos.every(({ metodo, valor_centavos }) => valor_centavos === 0 || isOnlinePayment(metodo))) return;
  throw new Refusal(409, 'VALOR_EXCEDENTE', 'O valor passa do saldo restante da comanda.');
}

/** The bill came to less than its guests had paid: they get the rest back in cash, and the payments add up to the sale. */
export function returnExcess(
  call: LoggedInCall,
  { numero }: Comanda,
  pagamentos: PagamentoVenda[],
  centavos: number,
): PagamentoVenda[] {
  const sale = { pagamentos, criado_em: call.now, responsavel_venda_id: call.caller.author.id };
  const reason = `Devolução na comanda #${numero}`;
  return bookPayments(call, sale, giveChange(call, sale, centavos).pagamentos, { reason }).pagamentos;
}

export function changeOf({ metodo, valor_centavos, recebido_centavos = 0 }: Paid): number {
  return isCash(metodo) ? Math.max(0, recebido_centavos - valor_centavos) : 0;
}
