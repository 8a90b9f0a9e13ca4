export type QueuedPayload = Record<string, unknown>;

/** How a change made without a connection is told to the server. */
export interface SyncReplayRule {
  method: 'post' | 'put' | 'patch' | 'delete';
  /** {name} stands for that field of the payload. */
  endpoint: string;
  /** Without it the payload is the body. */
  buildBody?: (payload: QueuedPayload) => QueuedPayload;
  /** The local table of the record it makes, where the server gives that record an id of its own. */
  renumbers?: string;
  /** Fields of the payload that may name such a record by its id on this station. The server is sent its own id for it. */
  stationIds?: readonly string[];
  /**
   * An edit of what the server has, or a product that it may have already. Refused, it waits for the user, who repeats or drops
   * it; the station shows the server's copy meanwhile. Money, sales, comandas and what was ordered are never dropped.
   */
  isSetAside?: boolean;
  /** Says when it was made, as every POST does: the server refuses nothing then that was served long ago. */
  tellsTime?: boolean;
}

/** By the kind of the change. A kind that is missing here would never be sent. */
export const syncReplayTable = {
  venda_criar: { method: 'post', endpoint: '/vendas', renumbers: 'vendas', stationIds: ['orcamento_id'] },
  venda_abater: {
    method: 'post',
    endpoint: '/vendas/{vendaId}/abatimento',
    buildBody: only('valor_centavos', 'metodo', 'payment_amounts', 'prazo_pagamento', 'pagamento_id'),
    stationIds: ['vendaId'],
  },
  venda_cliente: saleBuyer('/vendas/{vendaId}/cliente'),
  venda_consumidor: saleBuyer('/vendas/{vendaId}/consumidor'),

  cliente_credito_carregar: {
    method: 'post',
    endpoint: '/clientes/{clienteId}/credit',
    buildBody: only('amount', 'paymentMethod', 'description'),
  },
  cliente_criar: { method: 'post', endpoint: '/clientes' },
  cliente_editar: { method: 'patch', endpoint: '/clientes/{id}', buildBody: without('id'), isSetAside: true },
  cliente_excluir: { method: 'delete', endpoint: '/clientes/{id}', isSetAside: true },

  produto_criar: { method: 'post', endpoint: '/produtos', isSetAside: true },
  produto_editar: { method: 'patch', endpoint: '/produtos/{id}', buildBody: without('id'), isSetAside: true },
  produto_excluir: { method: 'delete', endpoint: '/produtos/{id}', isSetAside: true },

  comanda_mesa_criar: { method: 'post', endpoint: '/comandas/mesas' },
  comanda_mesa_editar: { method: 'put', endpoint: '/comandas/mesas/{id}', buildBody: without('id'), isSetAside: true },
  comanda_mesa_excluir: {
    method: 'delete',
    endpoint: '/comandas/mesas/{id}',
    buildBody: only('senha_proprietario'),
    isSetAside: true,
  },
  comanda_criar: { method: 'post', endpoint: '/comandas' },
  comanda_item_adicionar: {
    method: 'post',
    endpoint: '/comandas/{comandaId}/itens',
    buildBody: without('comandaId'),
  },
  comanda_item_editar: {
    method: 'put',
    endpoint: '/comandas/{comandaId}/itens/{itemId}',
    buildBody: without('comandaId', 'itemId'),
    isSetAside: true,
    tellsTime: true,
  },
  comanda_item_remover: {
    method: 'delete',
    endpoint: '/comandas/{comandaId}/itens/{itemId}',
    buildBody: only('motivo_cancelamento'),
    isSetAside: true,
  },
  comanda_trocar_mesa: {
    method: 'put',
    endpoint: '/comandas/{comandaId}/trocar-mesa',
    buildBody: only('nova_mesa_id'),
    isSetAside: true,
  },
  comanda_fechar: {
    method: 'post',
    endpoint: '/comandas/{comandaId}/fechar',
    buildBody: only('pagamentos', 'adicionais', 'itens_cobrados'),
    renumbers: 'vendas',
  },

  orcamento_criar: {
    method: 'post',
    endpoint: '/orcamentos',
    buildBody: without('id', 'atualizado_em'),
    renumbers: 'orcamentos',
  },
  orcamento_editar: {
    method: 'patch',
    endpoint: '/orcamentos/{id}',
    buildBody: without('id'),
    stationIds: ['id'],
    isSetAside: true,
  },
  orcamento_excluir: { method: 'delete', endpoint: '/orcamentos/{id}', stationIds: ['id'], isSetAside: true },
  orcamento_status_atualizar: {
    method: 'patch',
    endpoint: '/orcamentos/{id}/status',
    buildBody: only('status', 'sem_converter'),
    stationIds: ['id'],
    isSetAside: true,
  },

  preparo_item_criar: { method: 'post', endpoint: '/itens-preparo' },
  preparo_item_editar: { method: 'put', endpoint: '/itens-preparo/{id}', buildBody: without('id') },
  preparo_status_atualizar: {
    method: 'patch',
    endpoint: '/itens-preparo/{id}/status',
    buildBody: only('status_preparo'),
  },
  preparo_item_excluir: { method: 'delete', endpoint: '/itens-preparo/{id}' },
  preparo_configuracoes_editar: {
    method: 'put',
    endpoint: '/itens-preparo/configuracoes',
    buildBody: only('iniciar_preparo_automatico', 'modo_impressao_pedido'),
    isSetAside: true,
  },
  preparo_impressao_historico_criar: {
    method: 'post',
    endpoint: '/itens-preparo/impressao-documentos/historico',
    buildBody: without('empresa_id', 'usuario_id', 'criado_em', 'atualizado_em'),
  },

  caixa_abertura: cashMovement('/caixa/abertura'),
  caixa_fechamento: cashMovement('/caixa/fechamento'),
  caixa_entrada: cashMovement('/caixa/entrada'),
  caixa_saida: cashMovement('/caixa/saida'),
  caixa_continuar: { method: 'patch', endpoint: '/caixa/continuar/{id}', stationIds: ['id'] },

  empresa_editar: { method: 'patch', endpoint: '/empresa/{id}', buildBody: without('id'), isSetAside: true },
  empresa_tipo_cupom: {
    method: 'patch',
    endpoint: '/empresa/tipo-cupom',
    buildBody: only('tipo_cupom', 'emite_nfse_venda_mista'),
    isSetAside: true,
  },
  empresa_impressao_editar: { method: 'patch', endpoint: '/empresa/impressao', isSetAside: true },
  empresa_horario_editar: { method: 'post', endpoint: '/empresa/horarios-funcionamento' },
} satisfies Record<string, SyncReplayRule>;

export type ChangeKind = keyof typeof syncReplayTable;

export function replayRuleOf(kind: ChangeKind): SyncReplayRule {
  return syncReplayTable[kind];
}

function saleBuyer(endpoint: string): SyncReplayRule {
  return { method: 'patch', endpoint, buildBody: without('vendaId'), stationIds: ['vendaId'] };
}

function cashMovement(endpoint: string): SyncReplayRule {
  const buildBody = only('valor', 'observacoes');
  return { method: 'post', endpoint, buildBody, renumbers: 'movimentos_caixa' };
}

function only(...fields: string[]) {
  return (payload: QueuedPayload): QueuedPayload =>
    Object.fromEntries(Object.entries(payload).filter(([field]) => fields.includes(field)));
}

function without(...fields: string[]) {
  return (payload: QueuedPayload): QueuedPayload =>
    Object.fromEntries(Object.entries(payload).filter(([field]) => !fields.includes(field)));
}
