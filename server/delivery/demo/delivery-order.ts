import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { anyOf } from '../../demo/any-of.ts';
import type { ServerContext } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { type PedidoDelivery, pedidosDelivery } from '../records/pedidos-delivery.ts';

export function receiveDeliveryOrder(
  { store, channels }: Pick<ServerContext, 'store' | 'channels'>,
  companyId: string,
): PedidoDelivery {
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
