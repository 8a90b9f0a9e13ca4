import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';
import { openWindowlessHost } from '../testing/windowless-host.ts';
import { bigShop } from './big-shop.ts';

/**
 * How long a station without a connection takes for its usual requests after a year in a large shop. What is polled or typed, and
 * what every sale or order waits for, has a shorter limit than a screen that opens.
 */
const limits = { quick: 150, screen: 300 };

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-offline-'));
console.log('Preparando uma loja com um ano de movimento...');
const { companyId, ownerId, tables } = await bigShop();
const { bridge, close } = openWindowlessHost(folder);
await bridge.saveOfflineTables({ companyId, tables, replaceAll: true });
const products = { data: tables.produtos, page: 1, perPage: 30, total: tables.produtos?.length };
await bridge.saveOfflineReadModels({ companyId, readModels: { 'GET /produtos': products } });

const values = new Map([
  ['companyId', companyId],
  ['user', JSON.stringify({ id: ownerId, nome: 'Dona Rita', papel: 'proprietario' })],
]);
const localStorage = {
  getItem: (key: string) => values.get(key) ?? null,
  setItem: (key: string, value: string) => values.set(key, value),
  removeItem: (key: string) => values.delete(key),
};
Object.assign(globalThis, { tolvarinDesktop: bridge, localStorage });
Object.defineProperty(globalThis, 'navigator', { value: { onLine: false }, configurable: true });
const { apiClient } = await import('../src/renderer/data/api-client.ts');
const { connectClient } = await import('../src/renderer/data/client-connections.ts');
const { mirrorResponseToLocalTables } = await import('../src/renderer/data/offline/mirror/mirror-response.ts');
connectClient(await import('../src/renderer/data/offline/offline-routing.ts'));

const today = new Date().toISOString().slice(0, 10);
const item = { produto_id: 'produto-8', descricao: 'Produto 8', quantidade: 1, valor_unitario_centavos: 1000 };
const order = () => ({ itens: [{ ...item }, { ...item, produto_id: 'produto-12' }] });
const cash = { metodo: 'dinheiro', valor_centavos: 1000, recebido_centavos: 1000 };
const sale = () => ({ items: [{ ...item, total_centavos: 1000 }], total: 10, pagamentos: [cash] });
let nextComanda = 14_971;

const get = (path: string) => () => apiClient.get(path);
const post = (path: string | (() => string), body: () => object) => () =>
  apiClient.post(typeof path === 'string' ? path : path(), body());

await measure('quick', {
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
await measure('screen', {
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
  'Todas as comandas': get('/comandas'),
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

close();
rmSync(folder, { recursive: true });

type Requests = Record<string, () => Promise<unknown>>;

/** The first time counts too: it is what the user feels after the start. */
async function measure(kind: keyof typeof limits, requests: Requests): Promise<void> {
  console.log(`\nLimite de ${limits[kind]} ms: primeira vez, depois o mais lento de três`);
  for (const [name, request] of Object.entries(requests)) {
    const first = await timeOf(request);
    const later = Math.max(await timeOf(request), await timeOf(request), await timeOf(request));
    if (later > limits[kind]) process.exitCode = 1;
    console.log(`${later > limits[kind] ? '!' : ' '} ${name.padEnd(38)} ${ms(first)} ${ms(later)}`);
  }
}

async function timeOf(request: () => Promise<unknown>): Promise<number> {
  const startedAt = performance.now();
  await request();
  return performance.now() - startedAt;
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

function ms(duration: number): string {
  return `${Math.round(duration)} ms`.padStart(8);
}
