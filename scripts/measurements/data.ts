import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';
import { openOfflineClient } from './frame/offline-client.ts';
import { heading, limits, report, timesOf } from './frame/report.ts';

// How long a station without a connection takes for its usual requests.
const { apiClient, mirrorResponseToLocalTables, companyId, tables } = await openOfflineClient();

const today = new Date().toISOString().slice(0, 10);
const item = { produto_id: 'produto-8', descricao: 'Produto 8', quantidade: 1, valor_unitario_centavos: 1000 };
const order = () => ({ itens: [{ ...item }, { ...item, produto_id: 'produto-12' }] });
const cash = { metodo: 'dinheiro', valor_centavos: 1000, recebido_centavos: 1000 };
const sale = () => ({ items: [{ ...item, total_centavos: 1000 }], total: 10, pagamentos: [cash] });
let nextComanda = 14_971;

const get = (path: string) => () => apiClient.get(path);
const post = (path: string | (() => string), body: () => object) => () =>
  apiClient.post(typeof path === 'string' ? path : path(), body());

await measure('Consultado ou digitado o tempo todo', limits.quick, {
  'Busca de produto': get('/produtos?search=produto 99&page=1&perPage=30'),
  'Leitura de código de barras': get('/produtos/barcode/7890000009999'),
  'Busca de cliente': get('/clientes?search=cliente 29&page=1&perPage=200'),
  'Quadro da cozinha': get('/itens-preparo?board=true'),
  'Comandas abertas': get('/comandas?status=aberta'),
  'Uma comanda': get('/comandas/comanda-14999'),
  'Cartão de comanda': get('/comandas/cartoes/buscar?codigo=123'),
  Mesas: get('/comandas/mesas'),
  'Situação do caixa': get('/caixa/status'),
  'Venda no balcão': post('/vendas', sale),
  'Pedido de uma comanda': post('/comandas/comanda-14999/itens/lote', order),
  'Item pronto na cozinha': () => apiClient.patch('/itens-preparo/unidade-59990/status', { status_preparo: 'pronto' }),
  'Reserva de uma impressão': post('/itens-preparo/impressao-documentos/auto-reservar', () => ({
    tipo_origem: 'cozinha',
    tipo_documento: 'pedido_preparo',
    chave_grupo: crypto.randomUUID(),
  })),
  'Venda no balcão, com conexão': answered('post', '/vendas', () => ({
    venda: {
      ...tables.vendas?.[0],
      id: crypto.randomUUID(),
      itens: [{ ...item, id: crypto.randomUUID() }],
      pagamentos: [{ ...cash, id: crypto.randomUUID() }],
    },
  })),
  'Pedido de uma comanda, com conexão': answered('post', '/comandas/comanda-14998/itens/lote', () => ({
    lote_pedido_id: crypto.randomUUID(),
    itens: order().itens.map((line) => ({ ...line, id: crypto.randomUUID(), comanda_id: 'comanda-14998' })),
  })),
});
await measure('Telas que se abrem', limits.screen, {
  'Lista de clientes': get('/clientes'),
  'Clientes devedores': get('/clientes?somenteDevedores=true&page=1&perPage=50'),
  'Dívidas de um cliente': get('/vendas/pending/cliente-200'),
  'Pagamentos de um cliente': get('/clientes/cliente-200/abatimentos'),
  'Vendas de hoje': get(`/vendas/search?startDate=${today}&endDate=${today}`),
  'Busca de vendas por cliente': get(`/vendas/search?q=cliente 200`),
  'Detalhes de uma venda': get('/vendas/venda-59999'),
  'Resumo do caixa': get('/caixa/resumo'),
  'Resumo de um dia passado': get(`/caixa/historico?date=${daysAgo(100)}`),
  'Comandas com itens': get('/comandas?status=aberta&include_itens=true'),
  'Histórico da cozinha': get('/itens-preparo?historico=true&dias=7'),
  'Busca de orçamentos': get('/orcamentos?search=cliente 2'),
  'Um orçamento': get('/orcamentos/orcamento-2999'),
  'Abertura de comanda': post('/comandas', () => ({ cliente_nome: 'Rita' })),
  'Fechamento de comanda': post(
    () => `/comandas/comanda-${nextComanda++}/fechar`,
    () => ({ pagamentos: [{ ...cash, valor_centavos: 4000 }] }),
  ),
  'Abatimento de dívida': post('/vendas/venda-200/abatimento', () => ({
    valor_centavos: 100,
    metodo: 'dinheiro',
    prazo_pagamento: today,
  })),
  'Edição de produto': () => apiClient.patch('/produtos/produto-77', { nome: 'Produto novo', preco: 12 }),
});
await measure('Lido só quando se pede', 1000, { 'Todas as comandas': get('/comandas') });

type Requests = Record<string, () => Promise<unknown>>;

/** The first time, which the user feels only after the start, is told apart and has no limit. */
async function measure(title: string, limit: number, requests: Requests): Promise<void> {
  heading(title);
  for (const [name, request] of Object.entries(requests)) {
    const [first = 0, ...later] = await timesOf(request, 4);
    report(`${name} (1ª vez: ${Math.round(first)} ms)`, later, limit);
  }
}

/** What a request waits for after the server has answered it: its effects are kept here as well. */
function answered(method: string, url: string, answer: () => object): () => Promise<unknown> {
  const headers = new Headers({ 'x-company-id': companyId });
  const config = { method, url, headers, data: {} } as unknown as InternalAxiosRequestConfig;
  return () => mirrorResponseToLocalTables({ config, data: answer() } as AxiosResponse);
}

function daysAgo(days: number): string {
  return new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
}
