import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { orderItem } from '../comandas/comanda-order.ts';
import { tellComanda, tellOrder } from '../comandas/live-messages.ts';
import { prepareItems } from '../comandas/preparation.ts';
import { comandas } from '../comandas/records/comandas.ts';
import { type PedidoDelivery, pedidosDelivery } from '../delivery/records/pedidos-delivery.ts';
import type { Resource, ServerContext } from '../frame/resource.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import { gerente } from '../staff/demo/colaboradores.ts';
import { demoCall } from './demo-call.ts';
import { bar, mercado } from './empresas.ts';

const PAUSE_MS = 20 * 1000;

type Shop = Pick<ServerContext, 'store' | 'channels'>;

/** While the server runs, customers go on ordering: now for delivery, now at a table of the bar. */
export const arrivingOrders: Resource = (shop) => {
  const arrivals = [
    () => receiveDeliveryOrder(shop, bar),
    () => orderAtTable(shop),
    () => receiveDeliveryOrder(shop, mercado),
    () => orderAtTable(shop),
  ];
  let next = 0;
  setInterval(() => shop.store.transaction(() => arrivals[next++ % arrivals.length]?.()), PAUSE_MS).unref();
};

export function receiveDeliveryOrder({ store, channels }: Shop, companyId: string): PedidoDelivery {
  const company = store.company(companyId);
  const produto = anyOf(company.list(produtos, { where: { ativo: true, tipo_venda: 'unitario' } }));
  const quantidade = 1 + Math.floor(Math.random() * 3);
  const preco_unitario_centavos = toCentavos(produto.preco);
  const valor_centavos = quantidade * preco_unitario_centavos;
  const valor_taxa_entrega_centavos = 700;
  const pedido = company.insert(pedidosDelivery, {
    numero_pedido: company.nextNumber(pedidosDelivery, 'numero_pedido'),
    status: 'novo',
    tipo_entrega: 'entrega',
    canal_origem: 'delivery',
    integracao_externa: null,
    payload_externo: null,
    cliente_nome: anyOf(['Teresa Antunes', 'Caio Bernardes', 'Dona Lourdes', 'Igor Sampaio']),
    cliente_telefone: '(19) 99120-0417',
    cliente_cpf: '',
    endereco_formatado: 'Rua dos Jacarandás, 52, Vila Aurora, Campinas - SP',
    cliente_endereco: 'Rua dos Jacarandás',
    numero_endereco: '52',
    complemento_endereco: '',
    bairro: 'Vila Aurora',
    cidade: 'Campinas',
    estado: 'SP',
    cep: '13024210',
    observacoes: '',
    previsao_entrega: null,
    forma_pagamento_nome: 'PIX',
    forma_pagamento_icon: null,
    forma_pagamento_codigo: 'pix',
    valor_subtotal_centavos: valor_centavos,
    valor_desconto_centavos: 0,
    valor_taxa_entrega_centavos,
    valor_taxa_servico_centavos: 0,
    valor_total_centavos: valor_centavos + valor_taxa_entrega_centavos,
    valor_troco_centavos: 0,
    localizador: null,
    cancelamento_cliente_solicitado: false,
    visto: false,
    itens: [
      {
        id: randomUUID(),
        descricao: produto.nome,
        quantidade,
        unidade: 'un',
        preco_unitario_centavos,
        valor_centavos,
        desconto_percentual: 0,
        url_imagem: produto.url_imagem,
        observacao: null,
        componentes: [],
      },
    ],
  });
  const { id, status } = pedido;
  channels.send(companyId, 'delivery', { type: 'novo_pedido', dados: { id, status } });
  return pedido;
}

/** One more dish or drink for someone who sits at the bar, if anyone does. */
export function orderAtTable({ store, channels }: Shop): void {
  const call = demoCall(store, bar, gerente, new Date());
  const { company } = call;
  const seated = company.list(comandas, { where: { status: 'aberta', travada_em: null } });
  if (seated.length === 0) return;
  const comanda = anyOf(seated);
  const {
    id: produto_id,
    nome,
    preco,
  }: Produto = anyOf(company.list(produtos, { where: { ativo: true, gera_preparo: true } }));
  const line = {
    produto_id,
    descricao: nome,
    quantidade: 1,
    valor_unitario_centavos: toCentavos(preco),
    brinde: false,
  };
  const item = orderItem(call, comanda, { ...line, lote_pedido_id: randomUUID() });
  tellOrder(channels, company, comanda, prepareItems(call, comanda, [item]));
  tellComanda(channels, company, comanda);
}

function anyOf<T>(list: readonly T[]): T {
  return list[Math.floor(Math.random() * list.length)] as T;
}
