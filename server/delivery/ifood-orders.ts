/*
 * Turns the fixed marketplace test orders below into delivery orders of one shop.
 * importIfoodOrders loads the shop and passes each test order to importIfoodOrder, which skips one
 * that is already kept, prices the dishes from the shop's own menu and stores the result through
 * keepOrder, the same last step that the shop's own orders take. The shop's screens are told once
 * the whole list has been gone through. An order's id is built from company and localizador, and
 * that is what makes a repeated import harmless.
 */
import { randomUUID } from 'node:crypto';
import type { IfoodOrderPayload } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import type { Channels } from '../frame/channels.ts';
import type { Store } from '../frame/store.ts';
import { deliveryMenu } from './delivery-menu.ts';
import { tellNewOrder } from './live-messages.ts';
import { type Loja, lojaOf } from './loja.ts';
import { arrivalStatus, keepOrder } from './order-making.ts';
import { type ItemPedidoDelivery, type PedidoDelivery, pedidosDelivery } from './records/pedidos-delivery.ts';

const MINUTE = 60 * 1000;
/**
 * In centavos. It is charged on both test orders, while the payload of the second one carries it
 * in reais: 690 / 100 = 6.9.
 */
const FEE = 690;

/** What someone has ordered on the marketplace in its test mode. */
export interface IfoodTestOrder {
  cliente_nome: string;
  /**
   * Part of the kept order's id, so two test orders with the same one would count as a single
   * order.
   */
  localizador: string;
  /** How many of the first dishes on the menu. */
  quantidades: readonly number[];
  /** Hours until it is wanted, where it was scheduled. */
  scheduledInHours?: number;
  /**
   * Without timing: importIfoodOrder adds orderTiming, and the schedule where there is one,
   * because both depend on the moment of the import.
   */
  payload: IfoodOrderPayload;
  pagamento: { nome: string; codigo: string; icone: string };
}

const online = { nome: 'iFood online', codigo: 'cartao_credito_online', icone: 'fas fa-credit-card' };
const cash = { nome: 'Dinheiro', codigo: 'dinheiro', icone: 'fas fa-money-bill-wave' };

/**
 * Quantities go by place on the menu, so [0, 1, 1] leaves out the first dish and takes one each of
 * the second and third.
 */
const ifoodTestOrders: readonly IfoodTestOrder[] = [
  {
    cliente_nome: 'Rosana Teles',
    localizador: '48213907',
    quantidades: [2, 1],
    scheduledInHours: 3,
    payload: {
      payments: { methods: [{ type: 'ONLINE' }] },
      benefits: [{ campaign: { name: 'Semana do Petisco' }, target: 'CART' }],
    },
    pagamento: online,
  },
  {
    cliente_nome: 'Otávio Peixoto',
    localizador: '70915522',
    quantidades: [0, 1, 1],
    payload: { payments: { methods: [{ type: 'OFFLINE' }] }, total: { deliveryFee: FEE / 100 } },
    pagamento: cash,
  },
];

/** Brings the shop what it doesn't have yet, and tells its screens. */
export function importIfoodOrders(store: Store, channels: Channels, companyId: string): PedidoDelivery[] {
  const loja = lojaOf(store, companyId);
  // An order the shop has already comes back as undefined, becomes an empty list here and drops
  // out, so its screens don't ring again.
  const imported = ifoodTestOrders.flatMap((order) => importIfoodOrder(loja, order) ?? []);
  for (const pedido of imported) tellNewOrder(channels, loja, pedido);
  return imported;
}

/** Makes an order of the marketplace one of the shop's; undefined when the shop has it already. */
export function importIfoodOrder(
  loja: Loja,
  order: IfoodTestOrder,
  now: Date = new Date(),
): PedidoDelivery | undefined {
  // Has to stay the same from one import to the next: a random id would let the same order in
  // every time.
  const id = `${loja.empresa.id}-ifood-${order.localizador}`;
  if (loja.company.find(pedidosDelivery, id)) return undefined;

  const itens = orderedDishes(loja, order);
  const subtotal = itens.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const { scheduledInHours = 0, payload, pagamento } = order;
  // Scheduled for 3 hours means 180 minutes from now. Without a schedule 0 * 60 is falsy, so the
  // order is wanted in 50 minutes.
  const wanted = new Date(now.getTime() + (scheduledInHours * 60 || 50) * MINUTE).toISOString();
  const until = new Date(Date.parse(wanted) + 30 * MINUTE).toISOString();
  return keepOrder(loja, now, {
    id,
    numero_pedido: loja.company.nextNumber(pedidosDelivery, 'numero_pedido'),
    status: arrivalStatus(loja),
    tipo_entrega: 'entrega',
    canal_origem: 'ifood',
    integracao_externa: 'ifood',
    payload_externo: scheduledInHours
      ? { ...payload, orderTiming: { mode: 'SCHEDULED' }, schedule: { deliveryDateTime: { from: wanted, to: until } } }
      : { ...payload, orderTiming: { mode: 'IMMEDIATE' } },
    cliente_id: null,
    cliente_nome: order.cliente_nome,
    cliente_telefone: '0800 705 3030',
    cliente_email: '',
    cliente_cpf: '',
    endereco_formatado: `Rua das Paineiras, 212, Centro, ${loja.empresa.cidade} - ${loja.empresa.estado}`,
    cliente_endereco: 'Rua das Paineiras',
    numero_endereco: '212',
    complemento_endereco: '',
    ponto_referencia: '',
    bairro: 'Centro',
    cidade: loja.empresa.cidade,
    estado: loja.empresa.estado,
    cep: '13015002',
    observacoes: '',
    previsao_entrega: wanted,
    agendado_para: scheduledInHours ? wanted : null,
    forma_pagamento_id: '',
    forma_pagamento_nome: pagamento.nome,
    forma_pagamento_icon: pagamento.icone,
    forma_pagamento_codigo: pagamento.codigo,
    valor_subtotal_centavos: subtotal,
    valor_desconto_centavos: 0,
    valor_taxa_entrega_centavos: FEE,
    valor_taxa_servico_centavos: 0,
    valor_troco_centavos: 0,
    valor_total_centavos: subtotal + FEE,
    cupom_id: null,
    pagamento: null,
    localizador: order.localizador,
    itens,
  });
}

function orderedDishes(loja: Loja, { quantidades }: IfoodTestOrder): ItemPedidoDelivery[] {
  // Dishes with option groups are left out, since a test order chooses no options. The quantities
  // count places in this filtered list, not in the full menu.
  const dishes = deliveryMenu(loja).produtos.filter(({ grupos_componentes }) => grupos_componentes.length === 0);
  return quantidades.flatMap((quantidade, place) => {
    const dish = dishes[place];
    // A menu with fewer dishes than quantities just gives fewer lines.
    if (!dish || quantidade === 0) return [];
    const { id: produto_id, nome: descricao, preco_centavos, url_imagem } = dish;
    return {
      id: randomUUID(),
      produto_id,
      produto_combo_id: null,
      descricao,
      quantidade,
      unidade: 'un',
      preco_unitario_centavos: preco_centavos,
      valor_centavos: preco_centavos * quantidade,
      desconto_percentual: 0,
      url_imagem,
      observacao: null,
      componentes: [],
    };
  });
}
