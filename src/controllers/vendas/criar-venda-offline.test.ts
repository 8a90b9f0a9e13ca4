/*
 * Makes sales through the bridge of a windowless host without a server and checks the answer, the
 * rows written, the stock, the customer's credit and the queue item. `openShop` first saves a
 * company, a customer and two products as a sync would, and its argument adds settings to the
 * company. `sell` then checks out for the user "dono" and the company "loja", the same pair that
 * `openItems` asks for. `rows` and `stockOf` read the tables directly, so the tests see what was
 * stored and not just what was answered.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWindowlessHost } from '../../../testing/windowless-host.ts';
import { getDb } from '../../db/database.ts';
import type { OfflineSaleItem, OfflineSalePayload, OfflineSalePayment } from '../../ipc/vendas-bridge.ts';

let folder: string;
let host: ReturnType<typeof openWindowlessHost>;

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue();
  // Faking Date alone leaves the timers running, so awaited work still finishes. The sale number
  // 12345 expected below matches the last five digits of this time.
  vi.useFakeTimers({ now: 1_700_000_012_345, toFake: ['Date'] });
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-sale-'));
  host = openWindowlessHost(folder);
});

afterEach(() => {
  vi.useRealTimers();
  host.close();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

/**
 * Two for 1000 cents, so the unit price is 500. The shop has 3 in stock: one such line fits, two
 * don't.
 */
const coffee = { produto_id: 'cafe', quantidade: 2, total_centavos: 1000 };
const cash = { metodo: 'dinheiro', valor_centavos: 1000 };

test('a sale is kept with all its parts, lowers the stock and waits for the server', async () => {
  await openShop();
  // The figures agree in cents: 12.345 becomes 1235, the items make 1000 + 235 and the payments
  // 1000 + 0 + 235. Amounts come both as cents and as decimals, and prepaid credit is spelled in
  // two ways.
  const payload = {
    offline_id: 'venda-1',
    cliente_id: 'maria',
    total: 12.345,
    desconto_geral_centavos: 50,
    items: [
      { ...coffee, descricao: 'Café' },
      { comboId: 'lanche', produto_id: 'cafe', total: 2.35 },
    ],
    pagamentos: [cash, { metodo: 'Pré-pago', valor: 0 }, { metodo: 'pre pago', valor_centavos: 235 }],
  };
  const { venda } = await sell(payload);

  expect(venda).toMatchObject({
    id: 'venda-1',
    numero_venda: '12345',
    total_centavos: 1235,
    responsavel_venda_id: 'ana',
    status: 'concluida',
    offline: true,
    offline_id: 'venda-1',
    sincronizado: 0,
    origem: 'desktop',
    servidor_venda_id: null,
    criado_em: '2023-11-14T22:13:32.345Z',
  });
  // The answer carries the items under both names, with the same content.
  expect(venda.itens).toEqual(venda.items);
  expect(rows('vendas')).toEqual([expect.objectContaining({ id: 'venda-1', offline: 1, total_centavos: 1235 })]);
  // A line with a combo keeps the combo's id and drops the product's, although the payload names
  // both. Without a description it gets "Item avulso".
  expect(rows('itens_venda')).toMatchObject([
    {
      venda_id: 'venda-1',
      produto_id: 'cafe',
      produto_combo_id: null,
      descricao: 'Café',
      valor_unitario_centavos: 500,
    },
    {
      venda_id: 'venda-1',
      produto_id: null,
      produto_combo_id: 'lanche',
      descricao: 'Item avulso',
      total_centavos: 235,
    },
  ]);
  expect(rows('usuario_pagamentos_venda')).toHaveLength(3);
  expect(rows('pagamento_status')).toHaveLength(3);
  // The combo line moves no stock, so there is one movement of 2 and the stock goes from 3 to 1.
  expect(rows('movimentos_estoque')).toMatchObject([
    { produto_id: 'cafe', empresa_id: 'loja', tipo: 'saida', quantidade: 2, motivo: 'Venda ID: 12345' },
  ]);
  expect(stockOf('cafe')).toBe(1);
  // The prepaid part comes off the customer's credit: 1000 - 235 = 765.
  expect(rows('clientes')).toMatchObject([{ id: 'maria', saldo_credito_centavos: 765 }]);
  expect(await openItems()).toMatchObject([
    { tipo: 'venda_criar', referencia_tabela: 'vendas', referencia_id: 'venda-1', payload },
  ]);
});

test('a second try of the same checkout finds the sale that the first one made', async () => {
  await openShop();
  const payload = { offline_id: 'venda-1', items: [coffee], pagamentos: [{ ...cash, metadados: { nsu: '7' } }] };
  const first = await sell(payload);
  // A sale made anew would carry a time five seconds later. Matching the first answer shows that
  // the stored sale was read back, including `metadados` in the same shape.
  vi.advanceTimersByTime(5000);
  const second = await sell(payload);

  expect(second.venda).toMatchObject(first.venda);
  expect(rows('itens_venda')).toHaveLength(1);
  // Taking the stock twice would leave 3 - 2 - 2 = -1.
  expect(stockOf('cafe')).toBe(1);
  expect(await openItems()).toHaveLength(1);
});

// `openShop` isn't called, so there is no product to lower and no customer whose credit could be
// charged. The sale must go through regardless.
test('on a machine without any data of the server a sale works too', async () => {
  await sell({ items: [coffee], pagamentos: [{ ...cash, metodo: 'pre_pago' }], cliente_id: 'maria' });
  expect(rows('vendas')).toHaveLength(1);
});

// The cases also fix the order of the checks: user and company, then items, then payments. The
// first two lack items as well, yet the message about the user and company wins. A payload that
// can't be parsed counts as one without items.
test.each<[string, Parameters<typeof host.bridge.criarVendaOffline>[0]]>([
  ['Usuario e empresa sao obrigatorios para venda offline.', { userId: '', companyId: 'loja', payload: {} }],
  ['Usuario e empresa sao obrigatorios para venda offline.', { userId: 'dono', companyId: null, payload: {} }],
  ['Informe ao menos um item.', { userId: 'dono', companyId: 'loja', payload: 'no JSON' }],
  ['Informe ao menos um pagamento.', { userId: 'dono', companyId: 'loja', payload: { items: [coffee] } }],
])('%s', async (message, request) => {
  await expect(host.bridge.criarVendaOffline(request)).rejects.toThrow(message);
});

test('a company that does not sell without stock refuses what it lacks, all lines together', async () => {
  await openShop({ permitir_venda_estoque_zerado: false });
  const missing = { produto_id: 'novo', quantidade: 9, total_centavos: 1 };
  const combo = { produto_id: 'cafe', comboId: 'lanche', quantidade: 9, total_centavos: 1 };
  // Each line of 2 would fit into the stock of 3, but together they ask for 4.
  await expect(sell({ items: [coffee, coffee], pagamentos: [cash] })).rejects.toThrow(
    'Produto "Café" está sem estoque suficiente (disponível: 3).',
  );
  expect(await openItems()).toEqual([]);

  // The check passes over a product that isn't in the table and over a combo line, even though
  // both ask for 9. Just the 2 coffees are counted.
  await sell({ items: [coffee, missing, combo], pagamentos: [cash] });
  expect(stockOf('cafe')).toBe(1);
});

test('weighed goods can be sold to the last gram', async () => {
  await openShop({ permitir_venda_estoque_zerado: false });
  const weighed = (quantidade: number) => ({ produto_id: 'queijo', quantidade, total_centavos: 100 });
  await sell({ items: [weighed(0.9)], pagamentos: [cash] });
  // In floating point 1 - 0.9 is slightly less than 0.1, so without rounding the last 0.1 would be
  // refused or leave a trace in the stock.
  await sell({ items: [weighed(0.07), weighed(0.03)], pagamentos: [cash] });
  expect(stockOf('queijo')).toBe(0);
});

test('what is promised to a rental is not sold', async () => {
  await openShop({ permitir_venda_estoque_zerado: false });
  // All 3 in stock are reserved, which leaves 3 - 3 = 0 available. This save replaces the coffee
  // row of `openShop`.
  const coffees = [{ id: 'cafe', empresa_id: 'loja', nome: 'Café', estoque: 3, estoque_reservado: 3 }];
  await host.bridge.saveOfflineTables({ companyId: 'loja', tables: { produtos: coffees } });
  await expect(sell({ items: [coffee], pagamentos: [cash] })).rejects.toThrow('(disponível: 0)');
});

test('a company that sells without stock goes below zero', async () => {
  await openShop({ permitir_venda_estoque_zerado: true });
  await sell({ items: [coffee, coffee], pagamentos: [cash] });
  expect(stockOf('cafe')).toBe(-1);
});

test('a sale that fails half way leaves nothing behind', async () => {
  await openShop();
  // The first sale sets the figures to compare with: one row in each table and 3 - 2 = 1 in stock.
  // The failed one must leave them as they are.
  await sell({ items: [coffee], pagamentos: [cash] });
  getDb().exec(
    "CREATE TRIGGER cheio BEFORE INSERT ON sincronizador_dados_offline BEGIN SELECT raise(ABORT, 'cheio'); END",
  );
  await expect(sell({ items: [coffee], pagamentos: [cash] })).rejects.toThrow('cheio');
  expect(['vendas', 'itens_venda', 'movimentos_estoque'].map((table) => rows(table).length)).toEqual([1, 1, 1]);
  expect(stockOf('cafe')).toBe(1);
});

// The unit price is derived from the total: 300 / 1.5 = 200. A quantity of 0 counts as 1, and text
// is read as a number. 100 / 3 is rounded to 33 while the total stays 100, so unit price times
// quantity need not give the total. The last item names just a product id, and its description
// comes from the saved product.
test.each<[OfflineSaleItem, object]>([
  [
    { quantidade: 1.5, total_centavos: 300 },
    { quantidade: 1.5, valor_unitario_centavos: 200 },
  ],
  [
    { quantidade: 0, total: 4.5 },
    { quantidade: 1, valor_unitario_centavos: 450, total_centavos: 450 },
  ],
  [
    { quantity: '3', total_centavos: '100' },
    { quantidade: 3, valor_unitario_centavos: 33, total_centavos: 100 },
  ],
  [{ product: { id: 'cafe' } }, { produto_id: 'cafe', descricao: 'Café' }],
])('the item %j is kept as %j', async (item, row) => {
  await openShop();
  const { venda } = await sell({ items: [item], pagamentos: [cash] });
  expect(venda.items).toEqual([expect.objectContaining(row)]);
});

// Change is given in whole currency and the amount in cents: 5000 + 5 * 100 = 5500 received. A
// received amount in the payload is taken as it is. Method names lose spaces, dashes and capitals,
// and 0 instalments become 1. A payment by "prazo" stays pending, with nothing received and no
// payment date.
test.each<[OfflineSalePayment, string, object]>([
  [{ metodo: 'dinheiro', valor_centavos: 5000, troco: 5 }, 'aprovado', { recebido_centavos: 5500, moeda: 'BRL' }],
  [{ metodo: 'dinheiro', valor_centavos: 5000, recebido_centavos: 6000 }, 'aprovado', { recebido_centavos: 6000 }],
  [{ method: ' Cartao - Credito', amount: 9.99, parcelas: 0 }, 'aprovado', { metodo: 'cartao_credito', parcelas: 1 }],
  [{ metodo: 'prazo', valor: 10, parcelas: 3 }, 'pendente', { recebido_centavos: 0, pago_em: null, parcelas: 3 }],
])('the payment %j is %s with %j', async (payment, status, row) => {
  const { venda } = await sell({ items: [coffee], pagamentos: [payment] });
  expect(venda.pagamentos).toEqual([expect.objectContaining({ ...row, metadados: {} })]);
  expect(rows('pagamento_status')).toMatchObject([{ pagamento_id: venda.pagamentos[0]?.id, status }]);
});

async function openShop(empresa: object = {}): Promise<void> {
  const inShop = { empresa_id: 'loja' };
  await host.bridge.saveOfflineTables({
    companyId: 'loja',
    tables: {
      empresa: [{ id: 'loja', nome: 'Loja', ...empresa }],
      clientes: [{ id: 'maria', ...inShop, nome: 'Maria', saldo_credito_centavos: 1000 }],
      produtos: [
        { id: 'cafe', ...inShop, nome: 'Café', estoque: 3 },
        { id: 'queijo', ...inShop, nome: 'Queijo', estoque: 1 },
      ],
    },
  });
}

/**
 * The seller "ana" differs from the user "dono", so a mix-up of the two would show in
 * `responsavel_venda_id`.
 */
function sell(payload: OfflineSalePayload) {
  return host.bridge.criarVendaOffline({ userId: 'dono', companyId: 'loja', responsavelVendaId: 'ana', payload });
}

function openItems() {
  return host.bridge.listPendingSyncQueue({ tipos: ['venda_criar'], userId: 'dono', companyId: 'loja' });
}

function rows(table: string): Record<string, unknown>[] {
  return getDb().prepare(`SELECT * FROM ${table}`).all() as Record<string, unknown>[];
}

/**
 * Looks by id alone, which is enough because the tests keep a single company's products.
 */
function stockOf(productId: string): unknown {
  return getDb().prepare('SELECT estoque FROM produtos WHERE id = ?').pluck().get(productId);
}
