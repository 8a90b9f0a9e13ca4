/*
 * Gives the demo store two orders from last night and an evening of orders at different steps,
 * some of them from iFood. fillPedidosDelivery turns each entry's minutesAgo into a time and
 * creates the orders oldest first. The store's own go through placeOrder, which makes the order
 * and then moves, refuses or delays it; the iFood ones go through importIfoodOrder. The times are
 * counted from the moment the demo is filled, so the evening looks current whenever that is.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import type { Store } from '../../frame/store.ts';
import { type IfoodTestOrder, importIfoodOrder } from '../ifood-orders.ts';
import { type Loja, lojaOf } from '../loja.ts';
import { makeOrder, type OrderForm } from '../order-making.ts';
import { moveOrder } from '../order-moves.ts';
import { deliveryPaymentMethods } from '../payment-methods.ts';
import { pedidosDelivery } from '../records/pedidos-delivery.ts';
import { bringTo, demoOrder, type Step } from './demo-order.ts';

const MINUTE = 60 * 1000;
const DAY = 24 * 60 * MINUTE;

/**
 * One order to be made, told from the customer's side. The fields about its fate are split off in
 * placeOrder, and what is left says who orders.
 */
interface Neighbour {
  nome: string;
  telefone: string;
  minutesAgo: number;
  basket: Readonly<Record<string, number>>;
  /** How far the order is; new without it. */
  step?: Step;
  /**
   * The reason given to the customer. Such an order has no step, since 'recusado' lies off the
   * road bringTo follows.
   */
  refusedBecause?: string;
  isLate?: boolean;
  /** Takes the order's usual form and answers what this one has otherwise. */
  wishes?: (usual: OrderForm, loja: Loja) => Partial<OrderForm>;
}

/**
 * Listed oldest first, because these are placed in list order without sorting.
 */
const lastNight: Neighbour[] = [
  {
    nome: 'Caio Bernardes',
    telefone: '(19) 99120-0463',
    minutesAgo: 90,
    basket: { 'Espeto de Carne': 5, 'Cerveja Pilsen 600 ml': 3 },
    step: 'entregue',
  },
  {
    nome: 'Dona Lourdes',
    telefone: '(19) 99120-0408',
    minutesAgo: 60,
    basket: { 'Picadinho da Casa': 1 },
    step: 'entregue',
  },
];

/** With an order at every step. */
const tonight: Neighbour[] = [
  {
    nome: 'Sofia Prates',
    telefone: '(19) 99120-0431',
    minutesAgo: 95,
    basket: { 'Espeto de Frango': 4, 'Refrigerante Lata 350 ml': 2 },
    step: 'entregue',
  },
  {
    nome: 'Rafael Lemos',
    telefone: '(19) 99120-0455',
    minutesAgo: 80,
    basket: { 'Moqueca de Banana': 2 },
    step: 'preparando',
    isLate: true,
  },
  {
    nome: 'Caio Bernardes',
    telefone: '(19) 99120-0463',
    minutesAgo: 70,
    basket: { 'Isca de Peixe': 1 },
    refusedBecause: 'Acabou o peixe de hoje',
  },
  {
    nome: 'Teresa Antunes',
    telefone: '(19) 99120-0472',
    minutesAgo: 45,
    basket: { 'Marmita da Casa': 1, 'Suco de Caju': 1 },
    step: 'saiu_entrega',
  },
  {
    nome: 'Igor Sampaio',
    telefone: '(19) 99120-0417',
    minutesAgo: 18,
    basket: { 'Pizza Meio a Meio': 1 },
    step: 'aceito',
    // A pickup pays no delivery fee, so the fee demoOrder has added comes off the total again.
    wishes: ({ total_centavos, itens }, { settings }) => ({
      tipo_entrega: 'retirar',
      total_centavos: total_centavos - settings.taxa_entrega_fixa_centavos,
      itens: itens.map((pizza) => ({ ...pizza, observacoes: 'Bem assada, cortada em oito' })),
    }),
  },
  {
    nome: 'Dona Lourdes',
    telefone: '(19) 99120-0408',
    minutesAgo: 12,
    basket: { 'Marmita da Casa': 2, 'Bolinho de Mandioca': 1 },
    // Puts a note on the first item only and pays in cash, with change for 10,000 centavos, R$
    // 100,00.
    wishes: ({ itens }, { company }) => ({
      itens: itens.map((item, place) => (place === 0 ? { ...item, observacoes: 'Sem cebola' } : item)),
      forma_pagamento_id: deliveryPaymentMethods(company).find(({ codigo }) => codigo === 'dinheiro')?.id ?? '',
      valor_troco_centavos: 10_000,
      observacao: 'O interfone não funciona: ligue quando chegar.',
    }),
  },
];

/**
 * minutesAgo is for the timing here and is split off before the order goes to importIfoodOrder.
 */
const fromIfood: (IfoodTestOrder & { minutesAgo: number })[] = [
  {
    cliente_nome: 'Breno Fontes',
    localizador: '55120874',
    minutesAgo: 25,
    quantidades: [1, 1],
    payload: { payments: { methods: [{ type: 'ONLINE' }] }, benefits: [{ couponCode: 'PRIMEIRA' }] },
    pagamento: { nome: 'iFood online', codigo: 'cartao_credito_online', icone: 'fas fa-credit-card' },
  },
  {
    cliente_nome: 'Lívia Marcondes',
    localizador: '61904433',
    minutesAgo: 6,
    quantidades: [0, 2],
    payload: { payments: { methods: [{ type: 'OFFLINE' }] } },
    pagamento: { nome: 'Dinheiro', codigo: 'dinheiro', icone: 'fas fa-money-bill-wave' },
  },
];

export function fillPedidosDelivery({ store, companyId }: DemoCompany): void {
  const loja = lojaOf(store, companyId);
  // Start of the current day in Brazil, in milliseconds, whatever time zone the server runs in.
  const midnight = Date.parse(daysInBrazil(todaySaoPaulo()).from ?? '');
  /** Shortly after midnight, some minutes ago was the day before. The orders keep their day and their turn. */
  const timeOf = (minutesAgo: number, place: number, daysAgo = 0) =>
    new Date(Math.max(Date.now() - minutesAgo * MINUTE, midnight + place * 1000) - daysAgo * DAY);

  for (const [place, neighbour] of lastNight.entries()) {
    // The 1 moves the order back a day: filled at 20:00, 90 minutes ago becomes 18:30 yesterday.
    placeOrder(store, loja, neighbour, timeOf(neighbour.minutesAgo, place, 1));
  }
  // Brings both kinds into one shape, so they can be sorted together. Each is a function still to
  // be called, because an order's time depends on its place after the sort.
  const evening = [
    ...tonight.map((neighbour) => ({
      minutesAgo: neighbour.minutesAgo,
      arrive: (at: Date) => placeOrder(store, loja, neighbour, at),
    })),
    ...fromIfood.map(({ minutesAgo, ...order }) => ({
      minutesAgo,
      // void drops the result, so both kinds of arrive return nothing.
      arrive: (at: Date) => void importIfoodOrder(loja, order, at),
    })),
  ];
  // Largest minutesAgo first, so places rise with time. Filled at 00:30, the orders from 95, 80,
  // 70 and 45 minutes ago would fall on the day before and get 00:00:00 to 00:00:03 instead, while
  // the one from 25 minutes ago keeps its 00:05.
  for (const [place, { minutesAgo, arrive }] of evening.sort((a, b) => b.minutesAgo - a.minutesAgo).entries()) {
    arrive(timeOf(minutesAgo, place));
  }
}

/**
 * Makes one neighbour's order at the given time and brings it to the state the entry describes.
 */
function placeOrder(store: Store, loja: Loja, neighbour: Neighbour, at: Date): void {
  // who keeps the name and phone that demoOrder asks for.
  const { basket, step, wishes, refusedBecause, isLate, ...who } = neighbour;
  const usual = demoOrder(loja, basket, who);
  // The wishes are spread last and replace whole fields, so a changed itens has to hold every
  // line. Without wishes the spread adds nothing. The undefined stands for no signed-in customer.
  const pedido = makeOrder(loja, { ...usual, ...wishes?.(usual, loja) }, undefined, at);
  if (step) bringTo(step, store, pedido);
  // Refused at the moment it came in, not at the time of filling.
  if (refusedBecause) moveOrder(loja, pedido.id, 'recusado', { motivo: refusedBecause, now: at });
  if (!isLate) return;
  // Sets the promised time 15 minutes before now, whatever the order's own time is. It comes last,
  // so that nothing done to the order above can overwrite it.
  const previsao_entrega = new Date(Date.now() - 15 * MINUTE).toISOString();
  loja.company.update(pedidosDelivery, pedido.id, { previsao_entrega });
}
