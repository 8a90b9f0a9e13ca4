/*
 * Turns a delivery order into a sale. sellOrder translates customer, payment and amounts,
 * soldItems and chargedFees make the lines, and recordSale stores them. Only then is there a sale
 * id to which bookSpentCredit can tie the credit that paid for the order.
 */
import { randomUUID } from 'node:crypto';
import type { LoggedInCall } from '../frame/resource.ts';
import { type ItemVenda, newItemVenda, type Venda } from '../sales/records/vendas.ts';
import { recordSale } from '../sales/sale-recording.ts';
import type { Loja } from './loja.ts';
import { bookSpentCredit } from './order-payment.ts';
import { dishesOf } from './order-preparation.ts';
import type { ItemPedidoDelivery, PedidoDelivery } from './records/pedidos-delivery.ts';

/** What was handed over is sold: goods leave the stock, and what is paid at the door is in the register. */
export function sellOrder(call: LoggedInCall, loja: Loja, pedido: PedidoDelivery): Venda {
  const { valor_total_centavos: valor_centavos, valor_troco_centavos, forma_pagamento_codigo } = pedido;
  const paidWithCredit = forma_pagamento_codigo === 'credito_cliente';
  // Customer credit goes under another code in sales, and an order without a code counts as cash.
  // As the credit was already taken when the order was placed, creditIsSpent tells recordSale so.
  const metodo = paidWithCredit ? 'pre_pago' : forma_pagamento_codigo || 'dinheiro';
  // valor_troco_centavos is the money that the customer hands over, not the change: 10000 for an
  // order of 7350 gives 2650 back. With 0 no change is asked for.
  const troco_centavos = valor_troco_centavos > 0 ? valor_troco_centavos - valor_centavos : 0;
  const venda = recordSale(call, {
    delivery_pedido_id: pedido.id,
    delivery_canal: pedido.canal_origem,
    cliente_id: pedido.cliente_id,
    nome_consumidor: pedido.cliente_nome,
    cpf_consumidor: pedido.cliente_cpf || null,
    endereco_consumidor: pedido.endereco_formatado || null,
    total_centavos: valor_centavos,
    desconto_geral_centavos: pedido.valor_desconto_centavos,
    itens: [...pedido.itens.flatMap((item) => soldItems(loja, item)), ...chargedFees(pedido)],
    pagamentos: [{ metodo, valor_centavos, troco_centavos }],
    creditIsSpent: paidWithCredit,
    madeOffline: false,
  });
  bookSpentCredit(loja, pedido, venda.id);
  return venda;
}

/** They stand among the goods, so that the sale's lines make its total. Nobody earns a commission on them. */
function chargedFees({ valor_taxa_entrega_centavos, valor_taxa_servico_centavos }: PedidoDelivery): ItemVenda[] {
  // The keys become the descriptions of the sale's lines. A fee of 0 gets no line.
  const fees = { 'Taxa de entrega': valor_taxa_entrega_centavos, 'Taxa de serviço': valor_taxa_servico_centavos };
  return Object.entries(fees)
    .filter(([, centavos]) => centavos > 0)
    .map(([descricao, centavos]) =>
      newItemVenda({
        id: randomUUID(),
        tipo: 'adicional',
        descricao,
        quantidade: 1,
        valor_unitario_centavos: centavos,
        total_centavos: centavos,
        colaborador_id: null,
      }),
    );
}

/** A combo's contents only leave the stock. */
function soldItems({ company }: Loja, item: ItemPedidoDelivery): ItemVenda[] {
  const { produto_id, produto_combo_id, descricao, quantidade } = item;
  // The sale's components have no quantity, so one that was chosen 3 times is listed 3 times, each
  // with its unit price.
  const line = newItemVenda({
    id: randomUUID(),
    produto_id,
    produto_combo_id,
    descricao,
    quantidade,
    valor_unitario_centavos: item.preco_unitario_centavos,
    total_centavos: item.valor_centavos,
    observacao: item.observacao,
    componentes: item.componentes.flatMap(({ componente_nome: nome, quantidade: times, preco_unitario_centavos }) =>
      Array.from({ length: times }, () => ({ nome, preco_adicional_centavos: preco_unitario_centavos })),
    ),
  });
  if (!produto_combo_id) return [line];
  // The combo's own line carries the whole price, so its contents cost 0 and leave the total
  // alone. They bear the combo's description, and their quantities are already multiplied by
  // dishesOf.
  const contents = dishesOf(company, item).map((part) =>
    newItemVenda({
      ...part,
      id: randomUUID(),
      combo_item: true,
      descricao,
      valor_unitario_centavos: 0,
      total_centavos: 0,
    }),
  );
  return [line, ...contents];
}
