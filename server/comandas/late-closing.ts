import { isBilled } from '../../src/renderer/comandas/comanda-items-total-rules.ts';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { vendas } from '../sales/records/vendas.ts';
import { roundAmount } from '../stock/stock-moves.ts';
import { itemsOf } from './comanda-bill.ts';
import type { ClosingBody } from './comanda-bodies.ts';
import { type ClosedComandas, closeComandas } from './comanda-closing.ts';
import { comandaInstead, openComandaInstead } from './comanda-opening.ts';
import { movePreparationTo, splitPreparation } from './preparation.ts';
import { type Comanda, comandas } from './records/comandas.ts';
import { type ItemComanda, itensComanda } from './records/itens-comanda.ts';

interface LateClosing {
  billed: ClosedComandas;
  /** Has what others ordered meanwhile. */
  next?: Comanda;
  ja_fechada?: true;
  estava_cancelada?: true;
}

/** Closes a comanda that guests have paid at a station without a connection, whatever others did with it meanwhile. */
export function closeLate(call: LoggedInCall, id: string, body: ClosingBody): LateClosing {
  const { company } = call;
  const comanda = company.get(comandas, id);
  const later = paidLater(company, id, body);
  if (comanda.status === 'fechada') {
    if (!later) return { billed: billedBefore(company, comanda), ja_fechada: true };
    // The same guests' cover and discount are on the first bill.
    const adicionais = { ...body.adicionais, aplicar_couvert: false, desconto_centavos: 0 };
    return { billed: closeComandas(call, [later], { ...body, adicionais }) };
  }

  const wasCancelled = restoreCancelled(company, comanda, body);
  const next = setUnchargedApart(call, comanda, body);
  const billed = closeComandas(call, later ? [comanda, later] : [comanda], body);
  return { billed, next, ...(wasCancelled && { estava_cancelada: true }) };
}

/** Two stations may close the same comanda, one of them without a connection: the guests paid once. */
function billedBefore(company: Records, comanda: Comanda): ClosedComandas {
  return {
    venda: company.get(vendas, String(comanda.venda_id)),
    comandas: [comanda],
    itens: itemsOf(company, comanda).map((item) => ({ ...item, id_venda_item: null })),
  };
}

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
function restoreCancelled(company: Records, comanda: Comanda, { itens_cobrados }: ClosingBody): boolean {
  const isCancelled = comanda.status === 'cancelada';
  const itens = itemsOf(company, comanda);
  const missing = (itens_cobrados ?? []).flatMap((charged) => {
    const item = itens.find((item) => item.id === charged.id);
    const isMissing = item && (isCancelled || !isBilled(item) || item.quantidade < charged.quantidade);
    return isMissing ? [{ item, ...charged }] : [];
  });
  if (!isCancelled && missing.length === 0) return false;
  for (const { item, quantidade } of missing) {
    const total_centavos = roundCentavos(quantidade * item.valor_unitario_centavos);
    company.update(itensComanda, item.id, { status: 'entregue', quantidade, total_centavos });
  }
  if (isCancelled && itens_cobrados) {
    for (const { id } of unchargedOf(itens, itens_cobrados)) company.update(itensComanda, id, { status: 'cancelado' });
  }
  return true;
}

/** What others ordered while the guests paid without the server is still to be paid: it stands on another comanda. */
function setUnchargedApart(call: LoggedInCall, comanda: Comanda, { itens_cobrados }: ClosingBody): Comanda | undefined {
  const { company } = call;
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
