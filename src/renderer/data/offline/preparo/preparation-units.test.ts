import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectPreparationPrinting } from './preparation-printing.ts';
import { createPreparationItemsForBatch, createPreparationItemsForComandaItem } from './preparation-units.ts';

const autoPrintPreparationItem = vi.fn(async () => true);
const autoPrintPreparationBatch = vi.fn(async () => true);

const comanda = { id: 'c1', numero: 12, cliente_nome: 'Rui', mesa_id: 'm1' };
const shop = {
  produtos: [
    { id: 'suco', nome: 'Suco', gera_preparo: true, destino_preparo: 'BAR', categoria_id: 'bebidas' },
    { id: 'prato', nome: 'Prato', gera_preparo: 1, destino_preparo: '' },
    { id: 'agua', nome: 'Água', gera_preparo: false, destino_preparo: 'bar' },
  ].map((produto) => ({ ...produto, empresa_id: 'loja' })),
  categorias: [{ id: 'bebidas', empresa_id: 'loja', descricao: 'Bebidas' }],
  comandas: [{ ...comanda, empresa_id: 'loja' }],
  mesas: [{ id: 'm1', empresa_id: 'loja', numero: '7' }],
  itens_preparo_configuracoes: [
    { id: 's1', empresa_id: 'loja', iniciar_preparo_automatico: { bar: true }, modo_impressao_pedido: 'por_pedido' },
  ],
};
const lineId = '0a1b2c3d-4e5f-6789-abcd-ef0123456789';
const suco = { id: lineId, comanda_id: 'c1', produto_id: 'suco', observacoes: 'sem gelo', lancado_por_nome: 'Ana' };
const prato = { id: 'd0000000-0000-0000-0000-000000000000', comanda_id: 'c1', produto_id: 'prato', descricao: 'PF ' };

beforeEach(() => {
  apiClient.defaults.adapter = async (config) => {
    const data = { bar: { auto_imprimir: true }, cozinha: { auto_imprimir: false } };
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
  connectPreparationPrinting({ autoPrintPreparationItem, autoPrintPreparationBatch });
});
afterEach(() => void vi.clearAllMocks());

test('a line gives the kitchen one unit of work for each portion, and more only when it grows', async ({ station }) => {
  const { bridge, companyId } = station;
  await station.save(shop);
  const order = (quantidade: number, line: object = suco) =>
    createPreparationItemsForComandaItem(bridge, companyId, { ...line, quantidade }, null);

  const [first, ...others] = (await order(2)) ?? [];
  expect(others).toHaveLength(1);
  expect(first).toMatchObject({
    id: '0a1b2c3d-4e5f-6789-abcd-000000000001',
    usuario_id: 'dono',
    destino: 'bar',
    descricao: 'Suco',
    quantidade: 1,
    status_preparo: 'preparando',
    agrupador_origem: 'Comanda #12',
    cliente_nome_snapshot: 'Rui',
    mesa_numero_snapshot: '7',
  });
  expect(first?.iniciado_em).toBe(first?.criado_em);
  await station.save({ itens_preparo: [{ id: first?.id, status_preparo: 'entregue' }] });

  expect((await order(3))?.map(({ id }) => id)).toEqual(['0a1b2c3d-4e5f-6789-abcd-000000000003']);
  expect(await order(1)).toBeNull();
  expect((await station.rows('itens_preparo')).map((row) => row.status_preparo)).toEqual([
    'entregue',
    'preparando',
    'preparando',
  ]);
  expect(await order(0.5, prato)).toMatchObject([{ destino: 'cozinha', status_preparo: 'pendente', descricao: 'PF' }]);
  expect(await station.queued()).toEqual([]);

  await vi.waitFor(() => expect(autoPrintPreparationItem).toHaveBeenCalledTimes(2));
  const ids = [1, 2, 3].map((unit) => `0a1b2c3d-4e5f-6789-abcd-00000000000${unit}`);
  expect(autoPrintPreparationItem).toHaveBeenLastCalledWith(
    expect.objectContaining({ id: ids[2], ids, quantidade: 3, comanda_numero: '12' }),
  );
});

test('an order prints one job for each station, and only once', async ({ station }) => {
  const { bridge, companyId } = station;
  await station.save(shop);
  autoPrintPreparationBatch.mockRejectedValue(new Error('sem papel'));
  const again = { ...suco, id: 'e0000000-0000-0000-0000-000000000000' };
  const lines = [{ ...suco, quantidade: 2 }, { ...prato, quantidade: 1 }, again, { id: 'x', produto_id: 'agua' }];
  const order = () => createPreparationItemsForBatch(bridge, companyId, 'lote-1', lines, comanda);

  expect(await order()).toHaveLength(4);
  const job = { lote_pedido_id: 'lote-1', comanda_id: 'c1', comanda_numero: '12', modo_impressao_pedido: 'por_pedido' };
  expect(autoPrintPreparationBatch.mock.calls).toMatchObject([
    [
      {
        ...job,
        destino: 'bar',
        lancado_por_nome: 'Ana',
        itens: [{ descricao: 'Suco', quantidade: 3, categoria_id: 'bebidas', categoria_nome_snapshot: 'Bebidas' }],
      },
    ],
    [{ ...job, destino: 'cozinha', lancado_por_nome: null, itens: [{ descricao: 'PF', quantidade: 1 }] }],
  ]);

  await station.save({ itens_preparo: [{ id: '0a1b2c3d-4e5f-6789-abcd-000000000001', status_preparo: 'pronto' }] });
  expect(await order()).toBeNull();
  expect(autoPrintPreparationBatch).toHaveBeenCalledTimes(2);
  expect(await station.rows('itens_preparo')).toContainEqual(expect.objectContaining({ status_preparo: 'pronto' }));
});

test('nothing is made for products without preparation, nor when orders stay out of the kitchen', async ({
  station,
}) => {
  const { bridge, companyId } = station;
  await station.save(shop);
  const order = (line: object) => createPreparationItemsForComandaItem(bridge, companyId, line, comanda);
  expect(await order({ id: 'x', produto_id: 'agua' })).toBeNull();
  expect(await order({ id: 'x', descricao: 'Item avulso' })).toBeNull();
  await station.save({ comandas_configuracoes: [{ id: 'r', empresa_id: 'loja', enviar_para_cozinha: false }] });
  expect(await order(suco)).toBeNull();
});
