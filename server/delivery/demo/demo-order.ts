/*
 * Makes demo orders and moves them along. demoOrder writes the form a customer would send, with
 * products, options and prices taken from the delivery menu and the storefront's own price rules.
 * Once makeOrder has turned it into an order, bringTo walks it through its steps with believable
 * times and records the sale at the handover.
 */
import {
  optionsExtraCentavos,
  priceWithPromotion,
} from '../../../src/renderer/delivery/storefront/rules/store-price-rules.ts';
import { demoCall } from '../../demo/demo-call.ts';
import type { Store } from '../../frame/store.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { deliveryMenu, type MenuProduct } from '../delivery-menu.ts';
import { type Loja, lojaOf } from '../loja.ts';
import type { OrderedLine } from '../order-lines.ts';
import type { OrderForm } from '../order-making.ts';
import { moveOrder } from '../order-moves.ts';
import { sellOrder } from '../order-sale.ts';
import { deliveryPaymentMethods } from '../payment-methods.ts';
import { type PedidoDelivery, pedidosDelivery } from '../records/pedidos-delivery.ts';

const MINUTE = 60 * 1000;

/** An order's steps, with the minutes after which it usually comes to them. */
const road = [
  ['aceito', 2],
  ['preparando', 5],
  ['saiu_entrega', 28],
  ['entregue', 44],
] as const;

/**
 * Taken from the road, so a step added there can be asked for at once.
 */
export type Step = (typeof road)[number][0];

/** The manager takes an order that far. What was handed over is sold. */
export function bringTo(last: Step, store: Store, { id, empresa_id, criado_em }: PedidoDelivery): void {
  const companyId = String(empresa_id);
  const loja = lojaOf(store, companyId);
  // Walks through the steps before the last one too: 'preparando' is at index 1, so slice(0, 2)
  // gives 'aceito' and 'preparando'.
  for (const [status, minutes] of road.slice(0, road.findIndex(([step]) => step === last) + 1)) {
    // A step isn't dated in the future: on an order 30 minutes old, 'entregue' at 44 minutes gets
    // the present time instead.
    const now = new Date(Math.min(Date.parse(criado_em) + minutes * MINUTE, Date.now()));
    const pedido = moveOrder(loja, id, status, { now });
    // The sale is made in the manager's name and at the time of the handover.
    if (status === 'entregue') sellOrder(demoCall(store, companyId, gerente, now), loja, pedido);
  }
  // Marks the order as seen, which an order that never comes through here isn't.
  loja.company.update(pedidosDelivery, id, { visto: true });
}

/** What a neighbour sends who wants these products, by name, with the first options that do, and pays at the door. */
export function demoOrder(
  loja: Loja,
  basket: Readonly<Record<string, number>>,
  who: { nome: string; telefone: string | null },
): OrderForm {
  const menu = deliveryMenu(loja).produtos;
  // A name that isn't on the menu gives no line rather than an error.
  const itens = Object.entries(basket).flatMap(([nome, quantidade]) =>
    menu.filter((product) => product.nome === nome).map((product) => orderedLine(product, quantidade)),
  );
  // Two at 1500 and one at 900 make 3900; with a fee of 700 the form's total is 4600.
  const subtotal = itens.reduce((sum, line) => sum + line.quantidade * line.preco_unitario_centavos, 0);
  return {
    tipo_entrega: 'entrega',
    cliente_nome: who.nome,
    cliente_telefone: who.telefone ?? '',
    cliente_endereco: 'Rua dos Jacarandás',
    endereco_numero: '52',
    endereco_bairro: 'Vila Aurora',
    endereco_cidade: loja.empresa.cidade,
    endereco_estado: loja.empresa.estado,
    endereco_cep: '13024210',
    forma_pagamento_id: deliveryPaymentMethods(loja.company).find(({ codigo }) => codigo === 'pix')?.id ?? '',
    itens,
    total_centavos: subtotal + loja.settings.taxa_entrega_fixa_centavos,
  };
}

/**
 * Builds one line of the form, its unit price including the options.
 */
function orderedLine(product: MenuProduct, quantidade: number): OrderedLine {
  // Takes as many options from the top of each group as it demands. A group with a minimum of 0
  // adds none.
  const componentes = product.grupos_componentes.flatMap((group) =>
    group.componentes.slice(0, group.minimo_escolhas).map((option) => ({
      grupo_produto_id: group.id,
      componente_id: option.id,
      preco_adicional_centavos: option.preco_adicional_centavos,
    })),
  );
  // Each line names its group by the link's id, the same id the menu's groups carry, so the extras
  // can be worked out by the group's rules.
  const extra = optionsExtraCentavos(componentes, product.grupos_componentes);
  return {
    produto_id: product.id,
    quantidade,
    preco_unitario_centavos: priceWithPromotion(product).preco + extra,
    componentes,
  };
}
