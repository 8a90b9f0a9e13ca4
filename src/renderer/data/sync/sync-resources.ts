export interface SyncResource {
  resourceKey: string;
  endpoint: string;
  /** What the user reads while it loads. */
  message: string;
  /** Loaded on every run, not only on a day's first: other stations change it at any time, and nobody tells this one. */
  alwaysSync?: boolean;
  /** False where the server sends only a part of the rows. */
  replaceAll?: boolean;
  /** Items and payments that were made here have other ids on the server, and only a sale's whole set replaces them. */
  replaceSaleRows?: boolean;
}

/** What the local database gets from the server, in this order. */
export const syncResources: readonly SyncResource[] = [
  {
    resourceKey: 'empresa',
    endpoint: '/sync/empresa',
    message: 'Sincronizando dados da empresa',
    alwaysSync: true,
  },
  {
    resourceKey: 'permissoes',
    endpoint: '/sync/permissoes',
    message: 'Sincronizando permissoes',
    alwaysSync: true,
  },
  {
    resourceKey: 'formas_pagamento',
    endpoint: '/sync/formas-pagamento',
    message: 'Sincronizando formas de pagamento',
    alwaysSync: true,
  },
  { resourceKey: 'produtos', endpoint: '/sync/produtos', message: 'Sincronizando produtos' },
  {
    resourceKey: 'produtos_combos',
    endpoint: '/sync/produtos/combos',
    message: 'Sincronizando combos de produtos',
  },
  { resourceKey: 'comandas', endpoint: '/sync/comandas', message: 'Sincronizando comandas', alwaysSync: true },
  { resourceKey: 'clientes', endpoint: '/sync/clientes', message: 'Sincronizando clientes', alwaysSync: true },
  { resourceKey: 'preparo', endpoint: '/sync/preparo', message: 'Sincronizando cozinha', alwaysSync: true },
  {
    resourceKey: 'orcamentos',
    endpoint: '/sync/orcamentos',
    message: 'Sincronizando orçamentos',
    alwaysSync: true,
  },
  { resourceKey: 'servicos', endpoint: '/sync/servicos', message: 'Sincronizando serviços' },
  {
    resourceKey: 'vendas_pendentes_historicas_v2',
    endpoint: '/sync/vendas',
    message: 'Sincronizando vendas',
    alwaysSync: true,
    replaceAll: false,
    replaceSaleRows: true,
  },
  { resourceKey: 'caixa', endpoint: '/sync/caixa', message: 'Sincronizando caixa', alwaysSync: true },
];
