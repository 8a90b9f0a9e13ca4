import { expect } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { connectToMarket } from '../../../../../testing/station-line.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { listUncheckedSales } from '../../sync/charged-totals.ts';
import { listLateOrders } from '../../sync/late-orders.ts';
import { replaySyncQueue } from '../../sync/replay-sync-queue.ts';
import * as offlineRouting from '../offline-routing.ts';
import { mirrorResponseToLocalTables } from './mirror-response.ts';

connectClient({ ...offlineRouting, mirrorResponseToLocalTables });

const post = async (path: string, body: object) => (await apiClient.post(path, body)).data;
const get = async (path: string) => (await apiClient.get(path)).data;
const pix = (valor_centavos: number) => ({ pagamentos: [{ metodo: 'pix', valor_centavos }] });

async function seat(mesa_id: string): Promise<string> {
  const { id } = await post('/comandas', { mesa_id });
  await post(`/comandas/${id}/itens/lote`, {
    itens: [{ descricao: 'Chope', quantidade: 3, valor_unitario_centavos: 1000 }],
  });
  return id;
}

test('sales made by a batch close and by the last partial payment are there when the line drops', async ({
  station: _,
}) => {
  const line = await connectToMarket();
  const mesa = await post('/comandas/mesas', { numero: '1', nome: 'Salão' });
  const [ana, bia, caio] = [await seat(mesa.id), await seat(mesa.id), await seat(mesa.id)];
  await post(`/comandas/${ana}/pagamentos-parciais`, pix(1000));
  const inParts = await post(`/comandas/${ana}/pagamentos-parciais`, pix(2000));
  const settings = { habilitar_taxa_servico: true, habilitar_couvert: true, couvert_valor_centavos: 500 };
  await apiClient.put('/comandas/configuracoes', { ...settings, taxa_servico_percentual: 10 });
  const adicionais = { aplicar_couvert: true, quantidade_pessoas: 2, aplicar_taxa_servico: true };
  const together = await post('/comandas/fechar-lote', { comanda_ids: [bia, caio], ...pix(7600), adicionais });
  line.cut();
  expect(await get('/comandas?status=aberta')).toEqual([]);
  expect(await get('/comandas/mesas')).toMatchObject([{ status: 'livre', comandas_abertas: 0 }]);
  expect(await get(`/vendas/${inParts.venda.id}`)).toMatchObject({ valorTotal: 30, pagamentos: [{}, {}] });
  const extras = { comandaCouvertTotalCentavos: 1000, comandaTaxaServicoTotalCentavos: 600 };
  expect(await get(`/vendas/${together.venda.id}`)).toMatchObject({ valorTotal: 76, itens: [{}, {}], ...extras });
});

test('who pays the rest without the server is billed once, also when another till has taken a part meanwhile', async ({
  station: _,
}) => {
  const line = await connectToMarket();
  await post('/caixa/abertura', { valor: 100 });
  const id = await seat((await post('/comandas/mesas', { numero: '1', nome: 'Salão' })).id);
  await post(`/comandas/${id}/pagamentos-parciais`, pix(1000));

  line.cut();
  const { venda } = await post(`/comandas/${id}/fechar`, pix(2000));
  expect(venda.total_centavos).toBe(3000);
  await line.elsewhere('POST', `/comandas/${id}/pagamentos-parciais`, pix(500));

  line.restore();
  expect(await replaySyncQueue()).toMatchObject({ synced: 1, failed: 0 });
  const sales = await get('/vendas/search');
  const billed = sales.filter(({ origemVenda }: { origemVenda: string }) => origemVenda === 'comanda');
  expect(billed).toMatchObject([{ valorTotal: 30 }]);
  const { pagamentos } = await get(`/vendas/${billed[0].id}`);
  expect(pagamentos).toMatchObject([{ valor: 10 }, { valor: 5 }, { valor: 20 }]);
  expect(await listUncheckedSales()).toMatchObject([
    { chargedCentavos: 3000, serverCentavos: 3000, takenCentavos: 2000, excessCentavos: 500 },
  ]);
});

test('what is ordered here on a comanda that another till closes meanwhile is known to be open', async ({
  station: _,
}) => {
  const line = await connectToMarket();
  await post('/caixa/abertura', { valor: 100 });
  const id = await seat((await post('/comandas/mesas', { numero: '1', nome: 'Salão' })).id);
  const { numero } = await get(`/comandas/${id}`);
  line.cut();
  const coffee = { descricao: 'Cafezinho', quantidade: 1, valor_unitario_centavos: 600 };
  await post(`/comandas/${id}/itens/lote`, { itens: [coffee, coffee] });
  await post(`/comandas/${id}/itens`, coffee);
  await line.elsewhere('POST', `/comandas/${id}/fechar`, pix(3000));

  line.restore();
  await replaySyncQueue();
  const [open] = await get('/comandas?status=aberta');
  const news = { id: open.id, numero: open.numero, totalCentavos: 1800, numeroFechada: numero };
  expect(await listLateOrders()).toEqual([expect.objectContaining(news)]);
});

test('saved settings hold when the line drops', async ({ station: _ }) => {
  const line = await connectToMarket();
  const settings = { habilitar_taxa_servico: true, taxa_servico_percentual: 12.5, travar_mesa_ao_imprimir: true };
  await apiClient.put('/comandas/configuracoes', settings);
  line.cut();
  expect(await get('/comandas/configuracoes')).toMatchObject(settings);
});
