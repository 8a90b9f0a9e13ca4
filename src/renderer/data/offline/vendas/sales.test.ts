import { beforeEach, expect, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { listarProdutos } from '../../../products/produtos.ts';
import type { VendaPayload } from '../../../sale/venda-payload-record.ts';
import { buscarVendaPorId, criarVenda, searchVendas, type VendasFilter } from '../../../sales/vendas.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';
import { productList, readReadModel } from '../read-models.ts';

beforeEach(() => connectClient(offlineRouting));

test('a sale made without a connection is found at once, and its goods leave the shelf once', async ({ station }) => {
  await station.save({
    produtos: [{ id: 'cafe', empresa_id: 'loja', nome: 'Café', tipo_venda: 'unitario', estoque: 3 }],
    usuarios: [{ id: 'dono', nome: 'Dona Rita' }],
  });
  const data = [
    { id: 'cafe', nome: 'Café', estoque: 3, estoque_minimo: 1 },
    { id: 'pao', nome: 'Pão', estoque: 3 },
  ];
  await station.bridge.saveOfflineReadModels({ companyId: 'loja', readModels: { [productList]: { data, total: 2 } } });

  await criarVenda(coffeeFor('venda-1', 2));
  await criarVenda(coffeeFor('venda-1', 2));

  expect(await searchVendas({ q: '' })).toMatchObject([
    { id: 'venda-1', valorTotal: 20, responsavelVenda: 'Dona Rita', offline: true },
  ]);
  expect(await buscarVendaPorId('venda-1')).toMatchObject({
    responsavelVenda: 'Dona Rita',
    valorTotal: 20,
    itens: [{ produtoId: 'cafe', descricao: 'Café coado', quantidade: 2, produto: { nome: 'Café' } }],
    pagamentos: [{ metodo: 'dinheiro', valor: 20, valorRecebido: 50, troco: 30, statusPagamento: 'aprovado' }],
    offline: true,
  });
  expect(await buscarVendaPorId('outra')).toBeNull();
  const onScreen = (await listarProdutos()).map(({ nome, estoque, status_estoque }) => [nome, estoque, status_estoque]);
  expect(onScreen[0]).toEqual(['Café', 1, 'Estoque baixo']);
  expect(onScreen[1]?.slice(0, 2)).toEqual(['Pão', 3]);
  await vi.waitFor(async () => {
    const stored = await readReadModel({ ...station.bridge }, 'loja', productList);
    expect(stored).toMatchObject({ data: [{ estoque: 1 }, { estoque: 3 }], total: 2 });
  }, 10_000);
});

test('without items, or with nobody logged in, no sale is made', async ({ station }) => {
  await expect(criarVenda({ ...coffeeFor('venda-1', 1), items: [] })).rejects.toThrow('Informe ao menos um item.');
  localStorage.removeItem('user');
  await expect(criarVenda(coffeeFor('venda-1', 1))).rejects.toThrow('Venda offline indisponivel neste dispositivo.');
  expect(await station.queued()).toEqual([]);
});

test('a search tells how each sale was paid, newest first', async ({ station }) => {
  await saveSales(station);
  const found = await searchVendas({});
  expect(
    found.map(({ id, formaPagamento, statusPagamento, valorExibido }) => [
      id,
      formaPagamento,
      statusPagamento,
      valorExibido,
    ]),
  ).toEqual([
    ['cancelada', 'pagamento_misto', 'cancelado', 100],
    ['parcial', 'pagamento_misto', 'aprovado parcial', 100],
    ['semPagamento', '', '', 100],
    ['troco', 'dinheiro', 'aprovado', 100],
  ]);
  expect(found[0]).toMatchObject({ motivoCancelamento: 'Desistiu', temNotaServico: false, offline: false });
  expect(found[1]).toMatchObject({ cliente: 'Padaria Sol', origemVenda: 'comanda', quantidadeItens: 1 });
  expect(found[3]).toMatchObject({ nfceStatus: 'autorizada', nfeStatus: null, temItemProduto: true });
});

test.for<[VendasFilter, string[]]>([
  [{ q: ' silva JOSE ' }, ['parcial']],
  [{ q: '10' }, ['troco']],
  [{ startDate: '2024-05-10', endDate: '2024-05-10' }, ['semPagamento', 'troco']],
  [{ startDate: '2024-05-11' }, ['cancelada', 'parcial']],
  [{ minValue: 100.01 }, []],
  [{ minValue: 100, maxValue: '100' }, ['cancelada', 'parcial', 'semPagamento', 'troco']],
  [{ paymentMethod: 'dinheiro' }, ['cancelada', 'parcial', 'troco']],
  [{ statusFilter: 'aprovado' }, ['semPagamento', 'troco']],
  [{ statusFilter: 'pendente', clienteId: 'jose' }, ['parcial']],
  [{ responsavelVendaId: 'ana' }, ['troco']],
])('a search for %j', async ([filter, expected], { station }) => {
  await saveSales(station);
  expect((await searchVendas(filter)).map(({ id }) => id)).toEqual(expected);
});

test("a sale's detail tells what came of its comanda, its commission and its debt", async ({ station }) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 4, 14, 12) });
  await station.save({
    vendas: [{ ...sale('v1', '2024-05-10T15:00:00Z'), comanda_id: 'c1', cliente_id: 'jose', agendamento_id: 'a1' }],
    clientes: [{ id: 'jose', empresa_id: 'loja', nome: 'José', cnpj: '11222333000181' }],
    comandas: [
      {
        ...{ id: 'c1', empresa_id: 'loja', venda_id: 'v1', numero: '007', mesa_id: 'm1', total_centavos: 6000 },
        ...{ responsavel_comanda_id: 'garcom', couvert_quantidade_pessoas: 2, couvert_total_centavos: 2400 },
      },
      {
        ...{ id: 'c2', empresa_id: 'loja', venda_id: 'v1', numero: '008', total_centavos: 4000 },
        ...{ couvert_quantidade_pessoas: 1, couvert_total_centavos: 1200 },
      },
    ],
    colaboradores: [{ id: 'garcom', nome: 'Rui' }],
    mesas: [{ id: 'm1', empresa_id: 'loja', numero: '4' }],
    itens_comanda: [
      { id: 'i1', comanda_id: 'c1', descricao: 'Suco', status: 'Cancelado', criado_em: '2024-05-10T13:00:00Z' },
      { id: 'i2', comanda_id: 'c1', descricao: 'Bolo', brinde: true, criado_em: '2024-05-10T14:00:00Z' },
      { id: 'i3', comanda_id: 'c2', descricao: 'Café', brinde: false, criado_em: '2024-05-10T10:30:00' },
    ],
    produtos_combos: [{ id: 'lanche', empresa_id: 'loja', nome: 'Lanche' }],
    itens_venda: [
      { id: '1', venda_id: 'v1', produto_combo_id: 'lanche', percentual_comissao: 10, valor_comissao_centavos: 110 },
      { id: '2', venda_id: 'v1', produto_id: 'pao', combo_item: true, percentual_comissao: 5 },
      { id: '3', venda_id: 'v1', brinde: true, percentual_comissao: 10, valor_comissao_centavos: 220 },
    ],
    ...payments('v1', [
      ['dinheiro', 5000, 5000, 'aprovado'],
      ['prazo', 5000, 0, 'pendente'],
    ]),
  });
  await station.save({
    usuario_pagamentos_venda: [
      {
        ...{ id: 'v1-1', empresa_id: 'loja', prazo_pagamento: '2024-05-10' },
        ...{ juros_dia_percentual: 0.5, multa_percentual: 2, dias_carencia: 1 },
      },
    ],
  });

  const detail = await buscarVendaPorId('v1');
  vi.useRealTimers();
  expect(detail).toMatchObject({
    cliente: 'José',
    clienteDocumento: '11222333000181',
    responsavelVenda: null,
    temNotaServico: true,
    comandaNumero: '007',
    mesaNumero: '4',
    comandaResponsavelNome: 'Rui',
    comandaTotalCentavos: 10000,
    comandaCouvertQuantidadePessoas: 3,
    comandaCouvertTotalCentavos: 3600,
    comandaDescontoCentavos: null,
    comandaItens: [
      { descricao: 'Café', brinde: false },
      { descricao: 'Bolo', brinde: true },
    ],
    percentualComissao: 10,
    valorComissaoTotal: 3.3,
    itens: [
      { descricao: 'Lanche', produtoComboId: 'lanche', brinde: false },
      { descricao: 'Item avulso', brinde: true },
    ],
    diasAtraso: 3,
    valorPrincipalPendente: 50,
    valorJurosPendente: 0.75,
    valorMultaPendente: 1,
    valorPendente: 51.75,
    prazoPagamento: '2024-05-10',
    valorTotalPagoComEncargos: 0,
  });

  await station.save({
    comandas: [
      { id: 'c1', empresa_id: 'loja', venda_id: null, status: 'aberta', total_centavos: 6500 },
      { id: 'copy', empresa_id: 'loja', venda_id: 'v1', total_centavos: 6000 },
    ],
  });
  const reopened = await buscarVendaPorId('v1');
  expect(reopened?.comandaTotalCentavos, 'a comanda that is open again').toBe(10000);
});

function coffeeFor(offline_id: string, quantidade: number): VendaPayload {
  const total_centavos = quantidade * 1000;
  return {
    offline_id,
    total: total_centavos / 100,
    usuario_id: 'dono',
    empresa_id: 'loja',
    items: [
      {
        produto_id: 'cafe',
        tipo: 'produto',
        descricao: 'Café coado',
        quantidade,
        valor_unitario: 10,
        total: total_centavos / 100,
        valor_unitario_centavos: 1000,
        total_centavos,
        observacao: null,
        componentes: null,
      },
    ],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: total_centavos, recebido_centavos: 5000, troco_centavos: 3000 }],
  };
}

/** Two sales late on the tenth of May, one of them already the eleventh in Greenwich, and two on the day after. */
async function saveSales(station: OfflineStation): Promise<void> {
  await station.save({
    clientes: [{ id: 'jose', empresa_id: 'loja', nome: 'José da Silva', nome_fantasia: 'Padaria Sol' }],
    vendas: [
      { ...sale('troco', '2024-05-10T15:00:00Z'), numero_venda: 1010, responsavel_venda_id: 'ana' },
      sale('cancelada', '2024-05-11T18:00:00Z'),
      sale('semPagamento', '2024-05-11T02:30:00Z'),
      { ...sale('parcial', '2024-05-11T12:00:00Z'), cliente_id: 'jose', comanda_id: 'c1' },
      { ...sale('alheia', '2024-05-11T12:00:00Z'), usuario_id: 'outro' },
    ],
    itens_venda: [
      { id: '1', venda_id: 'troco', produto_id: 'cafe', combo_item: false },
      { id: '2', venda_id: 'parcial', produto_combo_id: 'lanche' },
      { id: '3', venda_id: 'parcial', produto_id: 'cafe', combo_item: true },
    ],
    empresa_nota_fiscal: [
      {
        id: 'n2',
        empresa_id: 'loja',
        venda_id: 'troco',
        tipo: 'nfce',
        status: 'autorizada',
        criado_em: '2024-05-10T16:00:00Z',
      },
      {
        id: 'n1',
        empresa_id: 'loja',
        venda_id: 'troco',
        tipo: 'nfce',
        status: 'erro',
        criado_em: '2024-05-10T15:00:00Z',
      },
    ],
  });
  await station.save(payments('troco', [['dinheiro', 10000, 12000, 'aprovado']]));
  await station.save(
    payments('parcial', [
      ['dinheiro', 4000, 5000, 'aprovado'],
      ['prazo', 6000, 0, 'pendente'],
    ]),
  );
  await station.save(
    payments('cancelada', [
      ['dinheiro', 4000, 4000, 'cancelado'],
      ['prazo', 6000, 0, 'cancelado'],
    ]),
  );
}

function sale(id: string, criado_em: string) {
  return { id, empresa_id: 'loja', usuario_id: 'dono', numero_venda: id, total_centavos: 10000, criado_em };
}

type Payment = [metodo: string, valor_centavos: number, recebido_centavos: number, status: string];

function payments(venda_id: string, list: Payment[]) {
  const rows = list.map(([metodo, valor_centavos, recebido_centavos, status], i) => ({
    payment: { id: `${venda_id}-${i}`, metodo, valor_centavos, recebido_centavos },
    status: { id: `${venda_id}-${i}`, pagamento_id: `${venda_id}-${i}`, status },
  }));
  const criado_em = '2024-05-10T15:00:00Z';
  return {
    usuario_pagamentos_venda: rows.map(({ payment }) => ({ ...payment, venda_id, empresa_id: 'loja', criado_em })),
    pagamento_status: rows.flatMap(({ status }) => [
      { ...status, criado_em, observacoes: status.status === 'cancelado' ? 'Desistiu' : null },
      { ...status, id: `${status.id}-antes`, status: 'iniciado', criado_em: '2024-05-10 11:00:00' },
    ]),
  };
}
