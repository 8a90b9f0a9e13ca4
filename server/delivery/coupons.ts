/*
 * Decides whether a typed coupon code holds for an order and how many centavos it takes off.
 * redeemCoupon makes its checks one after the other and throws at the first that fails, so a
 * coupon that comes back has passed them all. Uses aren't counted on the coupon itself: couponUses
 * works them out from the orders that carry its id.
 */
import { parseDateBr } from '../../src/renderer/data/dates.ts';
import { formatCentavos, roundCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { type CupomDelivery, cuponsDelivery } from './records/cupons-delivery.ts';
import { pedidosDelivery } from './records/pedidos-delivery.ts';

/** The coupon with what it takes off this subtotal; refuses one that doesn't hold. */
export function redeemCoupon(company: Records, typed: unknown, subtotal: number, now: Date = new Date()) {
  // ' tamarindo10 ' becomes 'TAMARINDO10'. The comparison below is exact, so a code stored in
  // small letters would not be found.
  const codigo = String(typed ?? '')
    .trim()
    .toUpperCase();
  const cupom = company.list(cuponsDelivery, { where: { ativo: true } }).find((known) => known.codigo === codigo);
  if (!cupom) throw refused('Cupom não encontrado.');
  if (cupom.validade_inicio && now < parseDateBr(cupom.validade_inicio)) throw refused('Este cupom ainda não vale.');
  if (cupom.validade_fim && now > parseDateBr(cupom.validade_fim)) throw refused('Este cupom venceu.');
  // A limite_uso of null or 0 sets no limit.
  if (cupom.limite_uso && couponUses(company, cupom) >= cupom.limite_uso) {
    throw refused('Este cupom já foi usado o máximo de vezes.');
  }
  if (subtotal < cupom.valor_minimo_pedido_centavos) {
    throw refused(`Este cupom vale a partir de ${formatCentavos(cupom.valor_minimo_pedido_centavos)} em itens.`);
  }
  // A fixed 700 on a subtotal of 500 takes off only 500, so a discount can't exceed the items.
  return { cupom, desconto: Math.min(subtotal, discountOf(cupom, subtotal)) };
}

/** An order that came to nothing has used no coupon. */
export function couponUses(company: Records, { id }: Pick<CupomDelivery, 'id'>): number {
  const cameToNothing = ['recusado', 'cancelado', 'expirado', 'falha_pagamento'];
  const orders = company.list(pedidosDelivery, { where: { cupom_id: id } });
  return orders.filter(({ status }) => !cameToNothing.includes(status)).length;
}

function discountOf(cupom: CupomDelivery, subtotal: number): number {
  if (cupom.tipo_desconto === 'valor_fixo') return cupom.valor_desconto_centavos;
  // 10 percent of 4590 is 459.
  return roundCentavos((subtotal * cupom.percentual_desconto) / 100);
}

function refused(mensagem: string): Refusal {
  return new Refusal(409, 'CUPOM_INVALIDO', mensagem);
}
