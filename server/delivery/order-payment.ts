/*
 * Settles on the site what a delivery order costs, and gives it back when the shop refuses the
 * order. payOnSite chooses by the method's code and answers the payment that belongs in the order;
 * receivePix turns a pending one into a paid one, and giveBack marks a paid one as returned. None
 * of them writes the order, so the caller has to store the answer. Spent credit is tied to its
 * order only by the text of the movement's description, which creditNote builds both for writing
 * and for finding it.
 */
import { isOnlineCard, isPixOnline } from '../../src/renderer/data/payment-codes.ts';
import { moveCredit, returnSpentCredit } from '../customers/customer-credit.ts';
import type { Cliente } from '../customers/records/clientes.ts';
import { type MovimentoCredito, movimentosCredito } from '../customers/records/movimentos-credito.ts';
import { Refusal } from '../frame/refusal.ts';
import { cobrancasPix } from '../sale/records/cobrancas-pix.ts';
import { recebimentos } from '../settings/records/carteira.ts';
import { type CardData, chargeCard } from './card-gateway.ts';
import type { Loja } from './loja.ts';
import type { DeliveryPaymentMethod } from './payment-methods.ts';
import { cartoesDelivery } from './records/contas-delivery.ts';
import type { PagamentoPedido, PedidoDelivery } from './records/pedidos-delivery.ts';

export interface CardChoice {
  cartao_salvo_id?: string;
  salvar_cartao_na_conta?: boolean;
  cartao?: CardData;
}

/** Store credit and cards are charged at once, a Pix awaits its payment. Null for what is paid on delivery. */
export function payOnSite(
  loja: Loja,
  pedido: Pick<PedidoDelivery, 'numero_pedido' | 'valor_total_centavos'>,
  method: Pick<DeliveryPaymentMethod, 'codigo'>,
  card: CardChoice,
  cliente: Cliente | undefined,
  now: Date,
): PagamentoPedido | null {
  const { company } = loja;
  const { valor_total_centavos: valor_centavos } = pedido;
  const paid = { status: 'pago', valor_centavos, cobranca_id: null, devolvido_em: null } as const;
  if (method.codigo === 'credito_cliente') {
    // A guest counts as having 0, so only an order of 0 gets past this without a customer, and
    // then there is nothing to spend. The exact amount is enough: 5000 covers an order of 5000,
    // 4999 does not.
    if ((cliente?.saldo_credito_centavos ?? 0) < valor_centavos) {
      throw new Refusal(409, 'CREDITO_INSUFICIENTE', 'Seu saldo não cobre este pedido.');
    }
    if (cliente) spendCredit(loja, pedido, cliente.id, valor_centavos);
    return { ...paid, tipo: 'saldo' };
  }
  if (isPixOnline(method.codigo)) {
    // A total of 0 leaves nothing to charge: the order counts as paid at once and has no
    // cobranca_id.
    return valor_centavos === 0 ? { ...paid, tipo: 'pix' } : chargePix(loja, valor_centavos);
  }
  if (isOnlineCard(method.codigo)) {
    payByCard(loja, card, cliente, now);
    // Comes after payByCard, whose Refusal leaves this line unreached, so a refused card brings no
    // receipt.
    company.insert(recebimentos, { valor_centavos });
    return { ...paid, tipo: 'cartao' };
  }
  return null;
}

function chargePix({ company }: Loja, valor_centavos: number): PagamentoPedido {
  const { id: cobranca_id } = company.insert(cobrancasPix, { valor_centavos, status_pagamento: 'pendente' });
  return { tipo: 'pix', status: 'pendente', valor_centavos, cobranca_id, devolvido_em: null };
}

function payByCard({ company }: Loja, card: CardChoice, cliente: Cliente | undefined, now: Date): void {
  const { cartao_salvo_id, cartao, salvar_cartao_na_conta } = card;
  if (cartao_salvo_id) {
    const saved = company.find(cartoesDelivery, String(cartao_salvo_id));
    // A guest's undefined id matches no stored cliente_id, so a guest gets the same answer as
    // someone who names a missing card or another customer's.
    if (!saved || saved.cliente_id !== cliente?.id) {
      throw new Refusal(409, 'CARTAO_NAO_ENCONTRADO', 'Este cartão não está mais na sua conta.');
    }
    return;
  }
  if (!cartao) throw new Refusal(400, 'CARTAO_INVALIDO', 'Informe o cartão.');
  const charged = chargeCard(cartao, now);
  if (!cliente || !salvar_cartao_na_conta) return;
  const known = company.list(cartoesDelivery, { where: { cliente_id: cliente.id } });
  // The same last digits and brand count as the same card, so paying with it again adds no second
  // entry.
  if (known.some(({ ultimos_4, bandeira }) => ultimos_4 === charged.ultimos_4 && bandeira === charged.bandeira)) return;
  // The first card that a customer saves becomes the principal one, later ones do not.
  company.insert(cartoesDelivery, { ...charged, cliente_id: cliente.id, principal: known.length === 0 });
}

/** The customer has paid the Pix. */
export function receivePix({ company }: Loja, pagamento: PagamentoPedido): PagamentoPedido {
  // To be called once per payment, as the present status is not looked at and each call adds a
  // receipt.
  if (pagamento.cobranca_id) company.update(cobrancasPix, pagamento.cobranca_id, { status_pagamento: 'pago' });
  company.insert(recebimentos, { valor_centavos: pagamento.valor_centavos });
  return { ...pagamento, status: 'pago' };
}

/** An order that the shop refuses costs nothing. */
export function giveBack(loja: Loja, pedido: PedidoDelivery, now: string): PagamentoPedido | null {
  const { pagamento } = pedido;
  // What is pending, absent or already returned comes back unchanged. A second call therefore
  // gives nothing back, provided that the first answer was stored.
  if (pagamento?.status !== 'pago' || pagamento.devolvido_em) return pagamento;
  const spent = spentCredit(loja, pedido);
  // Credit returns to the customer's balance. A Pix or card gets a receipt that cancels the first
  // one: 4590 is followed by -4590.
  if (spent) returnSpentCredit(loja.company, spent);
  else if (pagamento.tipo !== 'saldo') loja.company.insert(recebimentos, { valor_centavos: -pagamento.valor_centavos });
  return { ...pagamento, devolvido_em: now };
}

/** The credit that paid for an order belongs to its sale from then on, and comes back with it. */
export function bookSpentCredit(loja: Loja, pedido: PedidoDelivery, venda_id: string): void {
  // spendCredit left venda_id null because no sale exists while the customer is ordering. Orders
  // paid in other ways find no movement and nothing happens.
  const spent = spentCredit(loja, pedido);
  if (spent) loja.company.update(movimentosCredito, spent.id, { venda_id });
}

function spentCredit({ company }: Loja, pedido: PedidoDelivery): MovimentoCredito | undefined {
  const { cliente_id, pagamento } = pedido;
  if (!cliente_id || pagamento?.tipo !== 'saldo') return;
  return company
    .list(movimentosCredito, { where: { cliente_id, tipo: 'gastou' } })
    .find(({ descricao }) => descricao === creditNote(pedido));
}

function creditNote({ numero_pedido }: Pick<PedidoDelivery, 'numero_pedido'>): string {
  // spentCredit compares this text to the letter. With another wording, movements that are already
  // stored would no longer be found, neither for giving back nor for the sale.
  return `Pedido de delivery #${numero_pedido}`;
}

function spendCredit(
  { company, empresa }: Loja,
  pedido: Pick<PedidoDelivery, 'numero_pedido'>,
  cliente_id: string,
  valor_centavos: number,
): void {
  const spent = { cliente_id, tipo: 'gastou', valor_centavos, forma_pagamento: null, venda_id: null } as const;
  moveCredit(company, { ownerId: empresa.usuario_id, author: {} }, { ...spent, descricao: creditNote(pedido) });
}
