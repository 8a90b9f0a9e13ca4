import type { ComandaPagamentosParciaisResumo } from '../../../src/renderer/comandas/comanda-fechamento-record.ts';
import { isBilled } from '../../../src/renderer/comandas/comanda-items-total-rules.ts';
import { roundCentavos } from '../../../src/renderer/data/money.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { countInShift } from '../../sales/cash-register.ts';
import { vendas } from '../../sales/records/vendas.ts';
import { newSaleAnswer } from '../../sales/resources/vendas.ts';
import { roundAmount } from '../../stock/stock-moves.ts';
import { billOf, itemsOf, noExtras, withExtras } from '../comanda-bill.ts';
import type { ClosingBody, PartialPaymentBody } from '../comanda-bodies.ts';
import { type ClosedComandas, closeComandas } from '../comanda-closing.ts';
import { comandaInstead, openComandaInstead } from '../comanda-opening.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { tellComanda } from '../live-messages.ts';
import { demandPaidOnline, returnParts, takePart } from '../partial-payments.ts';
import { movePreparationTo, splitPreparation } from '../preparation.ts';
import { type Comanda, comandas } from '../records/comandas.ts';
import { type ItemComanda, itensComanda } from '../records/itens-comanda.ts';
import { getOpenComanda } from './comandas.ts';

/** Comandas are paid at once, several together or bit by bit, and become a sale. */
export const comandasFechamentoResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.withBody<ClosingBody>().post('/comandas/:id/fechar', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('comandas:fechar');
    countInShift(call);
    if (!body.criado_em_offline) {
      return closingAnswer(company, closeComandas(call, [getOpenComanda(company, params.id)], body));
    }

    const later = paidLater(company, params.id, body);
    const cancelled = restoreCancelled(company, params.id, body);
    const next = setUnchargedApart(call, params.id, body);
    if (next) tellComanda(channels, company, next);
    const comanda_seguinte = next && {
      numero: next.numero,
      total_centavos: billOf(next, itemsOf(company, next)).total_centavos,
    };
    const together = later ? [later] : [];
    if (cancelled) {
      const billed = closeComandas(call, [cancelled, ...together], body);
      return { ...closingAnswer(company, billed), estava_cancelada: true, comanda_seguinte };
    }
    if (later && company.get(comandas, params.id).status === 'fechada') {
      // The same guests' cover and discount are on the first bill.
      const adicionais = { ...body.adicionais, aplicar_couvert: false, desconto_centavos: 0 };
      return closingAnswer(company, closeComandas(call, [later], { ...body, adicionais }));
    }
    const closed = closedBefore(company, params.id);
    if (closed) return { ...closingAnswer(company, closed), ja_fechada: true };
    const billed = closeComandas(call, [getOpenComanda(company, params.id), ...together], body);
    return { ...closingAnswer(company, billed), comanda_seguinte };
  });

  routes.withBody<ClosingBody & { comanda_ids: string[] }>().post('/comandas/fechar-lote', (call) => {
    const { caller, company, body } = call;
    caller.demandPermission('comandas:fechar');
    const open = body.comanda_ids.map((id) => getOpenComanda(company, id));
    const { comanda, ...answer } = closingAnswer(company, closeComandas(call, open, body));
    return answer;
  });

  routes.get('/comandas/:id/pagamentos-parciais', ({ company, params }) =>
    partialPayments(company, company.get(comandas, params.id)),
  );

  routes.withBody<PartialPaymentBody>().post('/comandas/:id/pagamentos-parciais', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('comandas:fechar');
    const open = getOpenComanda(company, params.id);
    const itens = itemsOf(company, open);
    const [comanda = open] = withExtras(company, [open], body.adicionais);
    const given = body.pagamentos.map((payment) => takePart(call, payment));
    if (!given.length || given.some(({ valor_centavos }) => !(valor_centavos > 0))) {
      throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
    }
    const { saldo_restante_centavos } = billOf(comanda, itens);
    const rest = saldo_restante_centavos - given.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
    if (rest < -1) demandPaidOnline(given);

    const paid = company.update(comandas, comanda.id, {
      ...comanda,
      pagamentos_parciais: [...comanda.pagamentos_parciais, ...given],
    });
    if (rest <= 0) {
      const answer = closingAnswer(company, closeComandas(call, [paid], { pagamentos: [] }));
      return { fechada: true, saldo_restante_centavos: 0, ...answer };
    }
    tellComanda(channels, company, paid);
    return { fechada: false, venda: null, saldo_restante_centavos: rest, comanda: read(company, paid) };
  });

  routes.delete('/comandas/:id/pagamentos-parciais/:pagamentoId', (call) => {
    const { caller, company, params } = call;
    caller.demandPermission('comandas:fechar');
    const comanda = getOpenComanda(company, params.id);
    const payments = returnParts(call, comanda, ({ id }) => id === params.pagamentoId);
    // With the last one goes what the first one has fixed.
    const extras = payments.pagamentos_parciais.length > 0 ? {} : noExtras;
    tellComanda(channels, company, company.update(comandas, comanda.id, { ...payments, ...extras }));
  });

  function closingAnswer(company: Records, { venda, comandas: closed, itens }: ClosedComandas) {
    for (const comanda of closed) tellComanda(channels, company, comanda);
    const readItem = comandaItemReader(company);
    const [first] = closed.map((comanda) => read(company, comanda));
    return {
      comanda: { ...first, itens: itens.map((item) => ({ ...readItem(item), id_venda_item: item.id_venda_item })) },
      venda: newSaleAnswer(company, venda),
      mensagem: closed.length > 1 ? 'Comandas fechadas.' : 'Comanda fechada.',
    };
  }

  function read(company: Records, comanda: Comanda) {
    return comandaReader(everything, company)(comanda);
  }
};

/** The comanda with what was ordered once another station had closed this one, if the guests paid for any of it. */
function paidLater(company: Records, id: string, { itens_cobrados }: ClosingBody): Comanda | undefined {
  const later = comandaInstead(company, id);
  if (!later || !itens_cobrados) return later;
  const itens = itemsOf(company, later);
  return itens.length > unchargedOf(itens, itens_cobrados).length ? later : undefined;
}

function unchargedOf(itens: readonly ItemComanda[], charged: NonNullable<ClosingBody['itens_cobrados']>) {
  const ids = new Set(charged.map(({ id }) => id));
  return itens.filter((item) => !ids.has(item.id));
}

/**
 * The guests paid at a station without a connection for what another one cancelled, be it the comanda, a line or some of its
 * units: that money belongs to a sale of what they were charged.
 */
function restoreCancelled(company: Records, id: string, { itens_cobrados }: ClosingBody): Comanda | undefined {
  const comanda = company.get(comandas, id);
  if (comanda.status === 'fechada') return undefined;
  const isCancelled = comanda.status === 'cancelada';
  const itens = itemsOf(company, comanda);
  const missing = (itens_cobrados ?? []).flatMap((charged) => {
    const item = itens.find((item) => item.id === charged.id);
    const isMissing = item && (isCancelled || !isBilled(item) || item.quantidade < charged.quantidade);
    return isMissing ? [{ item, ...charged }] : [];
  });
  if (!isCancelled && missing.length === 0) return undefined;
  for (const { item, quantidade } of missing) {
    const total_centavos = roundCentavos(quantidade * item.valor_unitario_centavos);
    company.update(itensComanda, item.id, { status: 'entregue', quantidade, total_centavos });
  }
  if (isCancelled && itens_cobrados) {
    for (const { id } of unchargedOf(itens, itens_cobrados)) company.update(itensComanda, id, { status: 'cancelado' });
  }
  return comanda;
}

/** What others ordered while the guests paid without the server is still to be paid: it stands on another comanda. */
function setUnchargedApart(call: LoggedInCall, id: string, { itens_cobrados }: ClosingBody): Comanda | undefined {
  const { company } = call;
  const comanda = company.get(comandas, id);
  // Where a part was paid elsewhere, nobody can tell for which lines.
  if (comanda.status !== 'aberta' || !itens_cobrados || comanda.pagamentos_parciais.length > 0) return undefined;
  for (const charged of itens_cobrados) setRaiseApart(company, charged);
  const uncharged = unchargedOf(itemsOf(company, comanda).filter(isBilled), itens_cobrados);
  if (uncharged.length === 0) return undefined;

  const next = openComandaInstead(call, comanda);
  for (const { id } of uncharged) {
    company.update(itensComanda, id, { comanda_id: next.id });
    movePreparationTo(company, next, id);
  }
  return next;
}

/** What others added to a line becomes a line of its own, with the latest of its units. */
function setRaiseApart(company: Records, charged: Pick<ItemComanda, 'id' | 'quantidade'>): void {
  const item = company.find(itensComanda, charged.id);
  const added = item ? roundAmount(item.quantidade - charged.quantidade) : 0;
  if (!item || !isBilled(item) || added <= 0) return;
  const ofQuantity = (quantidade: number) => ({
    quantidade,
    total_centavos: roundCentavos(quantidade * item.valor_unitario_centavos),
  });
  const line = company.update(itensComanda, item.id, ofQuantity(charged.quantidade));
  const { id, offline_id, ...copy } = item;
  splitPreparation(company, line, company.insert(itensComanda, { ...copy, ...ofQuantity(added) }));
}

/** Two stations may close the same comanda, one of them without a connection: the guests paid once. */
function closedBefore(company: Records, id: string): ClosedComandas | undefined {
  const comanda = company.get(comandas, id);
  const venda = comanda.venda_id ? company.find(vendas, comanda.venda_id) : undefined;
  if (comanda.status !== 'fechada' || !venda) return undefined;
  return {
    venda,
    comandas: [comanda],
    itens: itemsOf(company, comanda).map((item) => ({ ...item, id_venda_item: null })),
  };
}

function partialPayments(company: Records, comanda: Comanda): ComandaPagamentosParciaisResumo {
  const bill = billOf(comanda, itemsOf(company, comanda));
  const pagamentos = comanda.pagamentos_parciais.map(({ movimentos, externo_id, ...part }) => part);
  return { pagamentos, adicionais_definidos: comanda.adicionais_definidos, ...bill };
}
