/*
 * Shapes a stored order for its readers: the shop, the customer who follows it, and the customer
 * who has just placed it. Nothing is stored here. Both shapes for the customer take their Pix code
 * from pixOf, so they agree on when there is still something to pay.
 */
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { pixCode } from '../sale/pix-code.ts';
import { qrCodePng } from '../sale/qr-code-png.ts';
import type { Loja } from './loja.ts';
import type { PagamentoPedido, PedidoDelivery } from './records/pedidos-delivery.ts';

/** As the shop reads it: what opens the customer's pages stays here. */
export function shopOrder(pedido: PedidoDelivery): DeliveryOrder {
  // These three are taken out by name and everything else goes through. A field added to
  // PedidoDelivery therefore reaches the shop unless it is named here too.
  const { tracking_code, tracking_token, pagamento, ...order } = pedido;
  return order;
}

/** As the customer follows it. */
export function publicOrder({ empresa, settings }: Loja, pedido: PedidoDelivery) {
  const { pagamento } = pedido;
  // The other way round than shopOrder: only what is listed goes out, so a new field stays unseen
  // until it is added. An order without an online payment has empty strings for its payment's
  // status and type, not null.
  return {
    id: pedido.id,
    numero_pedido: pedido.numero_pedido,
    status: pedido.status,
    status_pagamento: pagamento?.status ?? '',
    tipo_entrega: pedido.tipo_entrega,
    tracking_code: pedido.tracking_code,
    tracking_token: pedido.tracking_token,
    ...pixOf(pagamento),
    delivery_slug: settings.link_delivery,
    loja_nome: empresa.nome_fantasia || empresa.nome,
    loja_telefone: empresa.telefone,
    loja_endereco: empresa.endereco,
    loja_bairro: empresa.bairro,
    loja_cidade: empresa.cidade,
    loja_estado: empresa.estado,
    endereco_formatado: pedido.endereco_formatado,
    cliente_endereco: pedido.cliente_endereco,
    endereco_numero: pedido.numero_endereco,
    endereco_bairro: pedido.bairro,
    endereco_cidade: pedido.cidade,
    endereco_estado: pedido.estado,
    endereco_ponto_referencia: pedido.ponto_referencia,
    previsao_entrega: pedido.agendado_para,
    data_entrega: pedido.agendado_para,
    criado_em: pedido.criado_em,
    historico_status: pedido.historico_status,
    motivo_recusa: pedido.motivo_recusa ?? '',
    itens: pedido.itens.map(({ id, quantidade, descricao, componentes, valor_centavos, preco_unitario_centavos }) => ({
      id,
      quantidade,
      produto_nome: descricao,
      componentes: componentes.map((option) => ({
        componente_nome: `${option.quantidade > 1 ? `${option.quantidade}× ` : ''}${option.componente_nome}`,
      })),
      valor_centavos,
      preco_unitario_centavos,
      produto_preco_centavos: preco_unitario_centavos,
    })),
    observacao: pedido.observacoes,
    forma_pagamento_id: pedido.forma_pagamento_id,
    forma_pagamento_nome: pedido.forma_pagamento_nome,
    tipo_pagamento: pagamento?.tipo === 'pix' ? 'pix' : '',
    valor_troco_centavos: pedido.valor_troco_centavos,
    valor_subtotal_centavos: pedido.valor_subtotal_centavos,
    valor_taxa_entrega_centavos: pedido.valor_taxa_entrega_centavos,
    valor_taxa_servico_centavos: pedido.valor_taxa_servico_centavos,
    valor_desconto_centavos: pedido.valor_desconto_centavos,
    valor_total_centavos: pedido.valor_total_centavos,
    cpf: pedido.cliente_cpf,
  };
}

/** The answer to a new order. */
export function createdOrder(pedido: PedidoDelivery) {
  const { id, numero_pedido, status, valor_total_centavos, tracking_code, tracking_token, pagamento } = pedido;
  const created = { id, numero_pedido, status, valor_total_centavos, tracking_code, tracking_token };
  // Only a Pix can leave the customer something to do after ordering; cards and credit are settled
  // by then. A Pix over 0 also gets the block, with status 'pago' and empty codes.
  if (pagamento?.tipo !== 'pix') return created;
  const pagamento_online = { tipo_pagamento: 'pix', status_pagamento: pagamento.status, sandbox_confirmavel: true };
  return { ...created, pagamento_online: { ...pagamento_online, ...pixOf(pagamento) } };
}

/** What is there to pay with, as long as something is left to pay. */
function pixOf(pagamento: PagamentoPedido | null): { pix_qr_code: string; pix_copia_cola: string } {
  // Empty for an order without payment, for one without a charge (card, credit or a Pix over 0)
  // and for a paid Pix. Both keys are there in every case, so the objects that spread this keep
  // the same fields.
  if (!pagamento?.cobranca_id || pagamento.status === 'pago') return { pix_qr_code: '', pix_copia_cola: '' };
  // Worked out at each reading from the charge's id and amount, as the order does not keep it.
  const pix_copia_cola = pixCode(pagamento.cobranca_id, pagamento.valor_centavos);
  // The picture holds the same text as the field for copying, so scanning and pasting lead to the
  // same charge. It is bare base64, without the prefix of a data URL.
  return { pix_qr_code: qrCodePng(pix_copia_cola).toString('base64'), pix_copia_cola };
}
