import { beforeEach, expect } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

const inShop = { empresa_id: 'loja' };
const lockedMessage = 'A conta desta mesa já foi impressa. Peça pro caixa liberar a mesa pra lançar mais itens.';

test('tables are made, changed and taken away, and are busy while comandas are open on them', async ({ station }) => {
  const mesa = await post('/comandas/mesas', { numero: ' 10 ', capacidade: '1' });
  expect(mesa).toMatchObject({ numero: '10', capacidade: 1, status: 'livre', comandas_abertas: 0 });
  await expect(post('/comandas/mesas', { numero: 10 })).rejects.toThrow('Ja existe uma mesa com este numero.');
  await expect(post('/comandas/mesas', { numero: ' ' })).rejects.toThrow('Numero da mesa e obrigatorio.');
  await post('/comandas/mesas', { numero: '9' });

  const comanda = await post('/comandas', { mesa_id: mesa.id });
  await expect(post('/comandas', { mesa_id: mesa.id })).rejects.toThrow('capacidade maxima');
  expect(await get('/comandas/mesas')).toMatchObject([
    { numero: '9', status: 'livre', comandas_abertas: 0 },
    { numero: '10', status: 'ocupada', comandas_abertas: 1 },
  ]);
  const path = `/comandas/mesas/${mesa.id}`;
  await expect(apiClient.delete(path)).rejects.toThrow('Nao e possivel excluir mesa com comandas abertas.');

  const [terrace] = await get('/comandas/mesas');
  const moved = await put(`/comandas/${comanda.id}/trocar-mesa`, { nova_mesa_id: terrace.id });
  expect(moved).toMatchObject({ mesa_anterior_id: mesa.id, nova_mesa_numero: '9', nova_mesa_nome: null });
  expect((await get('/comandas/mesas')).map(({ status }: { status: string }) => status)).toEqual(['ocupada', 'livre']);
  await put(path, { nome: 'Varanda', status: 'manutencao' });
  await expect(post('/comandas', { mesa_id: mesa.id })).rejects.toThrow('Mesa esta em manutencao.');
  await apiClient.delete(path, { data: { senha_proprietario: '1234' } });
  expect(await get('/comandas/mesas')).toHaveLength(1);

  const queued = await station.queued();
  expect(queued.map(({ tipo }) => tipo)).toEqual([
    'comanda_mesa_criar',
    'comanda_mesa_criar',
    'comanda_criar',
    'comanda_trocar_mesa',
    'comanda_mesa_editar',
    'comanda_mesa_excluir',
  ]);
  expect(queued.slice(3).map(({ payload }) => payload)).toEqual([
    { comandaId: comanda.id, nova_mesa_id: terrace.id },
    { id: mesa.id, nome: 'Varanda', status: 'manutencao' },
    { id: mesa.id, senha_proprietario: expect.not.stringMatching('1234') },
  ]);
});

test('a comanda keeps all that was typed at its opening, and takes the next number', async ({ station }) => {
  await station.save({ comandas: [{ id: 'old', ...inShop, numero: '0041', status: 'cancelada', excluido: 1 }] });
  const typed = {
    cliente_id: 'maria',
    cliente_nome: 'Maria',
    cliente_cpf: '111.444.777-35',
    cliente_telefone: '(11) 98888-7777',
    checkin_previsto: '2024-05-10T14:00',
    checkout_previsto: '2024-05-12T11:00',
    tipo_comanda: 'quarto_mensal',
    observacoes: 'vista para o mar',
  };
  const comanda = await post('/comandas', { ...typed, numero: '', mesa_id: null, cartao_codigo: null });
  expect(comanda).toMatchObject({ ...typed, numero: '0042', status: 'aberta', total_centavos: 0, cartao_numero: null });
  expect(await station.queued()).toMatchObject([
    { tipo: 'comanda_criar', referencia_id: comanda.id, payload: { ...typed, id: comanda.id, offline_id: comanda.id } },
  ]);
  expect(await station.rows('historico_comandas')).toMatchObject([{ comanda_id: comanda.id, acao: 'aberta' }]);

  await post('/comandas', { numero: '7' });
  expect(await post('/comandas', { offline_id: comanda.id })).toMatchObject({ numero: '0042' });
  const listed = await get('/comandas?status=aberta');
  expect(listed.map(({ numero }: { numero: string }) => numero)).toEqual(['7', '0042']);
  expect(await get('/comandas/old')).toBeNull();
});

test('a card holds one open comanda', async ({ station }) => {
  const codigo = 'CARD-00123';
  const lookUp = () => get('/comandas/cartoes/buscar', { codigo: ` ${codigo} ` });
  const unknown = { numero: '00123', codigo_barras: codigo, token_publico: null };
  expect(await lookUp()).toEqual({
    encontrado: false,
    cartao: { id: null, ...unknown, novo: true },
    comanda_aberta: null,
  });

  const { id } = await post('/comandas', { cartao_codigo: codigo });
  await expect(post('/comandas', { cartao_codigo: codigo })).rejects.toThrow(
    'Este cartao ja possui uma comanda aberta.',
  );
  expect(await lookUp()).toMatchObject({
    encontrado: true,
    cartao: { ...unknown, novo: false },
    comanda_aberta: { id, cartao_numero: '00123', cartao_codigo_barras: codigo },
  });
  expect(await station.queued()).toHaveLength(1);
});

test('an order reaches comanda, kitchen and server', async ({ station }) => {
  await station.save({
    produtos: [{ id: 'suco', ...inShop, nome: 'Suco', gera_preparo: 1, destino_preparo: 'bar', preco_centavos: 900 }],
  });
  const { id } = await post('/comandas', {});
  const componentes = [{ componente_item_id: 'g', grupo_nome: 'Extras', nome: 'gelo', preco_adicional_centavos: 0 }];
  const juice = { produto_id: 'suco', descricao: 'Suco de uva', quantidade: 2, valor_unitario_centavos: 900 };
  const { lote_pedido_id, itens } = await post(`/comandas/${id}/itens/lote`, {
    itens: [
      { ...juice, observacoes: 'sem açúcar', componentes },
      { quantidade: 2.6, valor_unitario_centavos: 1050.4, brinde: false },
    ],
  });
  expect(itens).toMatchObject([
    { produto_nome: 'Suco', total_centavos: 1800, status: 'pendente', componentes, comanda: { total_centavos: 4950 } },
    { descricao: 'Item avulso', quantidade: 3, valor_unitario_centavos: 1050, total_centavos: 3150, componentes: [] },
  ]);
  await post(`/comandas/${id}/itens`, { ...juice, quantidade: 0, valor_unitario_centavos: -100, brinde: true });

  expect(await get(`/comandas/${id}`)).toMatchObject({
    total_centavos: 4950,
    total_itens: 6,
    itens: [
      { lancado_por_nome: 'Dona Rita', brinde: false, componentes },
      { componentes: [] },
      { quantidade: 1, total_centavos: 0, brinde: true },
    ],
  });
  expect(await station.rows('itens_preparo')).toMatchObject([
    { destino: 'bar', quantidade: 1, observacoes: 'sem açúcar | +gelo', lote_pedido_id },
    { destino: 'bar', quantidade: 1, observacoes: 'sem açúcar | +gelo', lote_pedido_id },
    { destino: 'bar', quantidade: 1, observacoes: null },
  ]);
  const [, first, second, third] = (await station.queued()).map(({ payload }) => payload);
  expect(first).toMatchObject({ comandaId: id, id: itens[0].id, offline_id: itens[0].id, lote_pedido_id, componentes });
  expect(second).toMatchObject({ comandaId: id, lote_pedido_id });
  expect(second).not.toHaveProperty('componentes');
  expect([undefined, lote_pedido_id]).not.toContain(third?.lote_pedido_id);

  const edit = { quantidade: 3, observacoes: 'gelado', lote_pedido_id: 'acrescimo' };
  await put(`/comandas/${id}/itens/${itens[0].id}`, edit);
  const units = (await station.rows('itens_preparo')).filter((unit) => unit.comanda_item_id === itens[0].id);
  expect(units).toMatchObject(
    [lote_pedido_id, lote_pedido_id, 'acrescimo'].map((order) => ({
      observacoes: 'gelado | +gelo',
      lote_pedido_id: order,
    })),
  );
  expect((await station.queued()).at(-1)).toMatchObject({ tipo: 'comanda_item_editar', payload: edit });

  const mesa = await post('/comandas/mesas', { numero: '12' });
  await put(`/comandas/${id}/trocar-mesa`, { nova_mesa_id: mesa.id });
  expect((await station.rows('itens_preparo'))[0]).toMatchObject({ mesa_numero_snapshot: '12' });
});

test('an item is changed to the gram, or cancelled with a reason', async ({ station }) => {
  const { id } = await post('/comandas', {});
  const queijo = await post(`/comandas/${id}/itens`, { descricao: 'Queijo', valor_unitario_centavos: 3333 });
  const agua = await post(`/comandas/${id}/itens`, { descricao: 'Água', valor_unitario_centavos: 500 });
  const edited = await put(`/comandas/${id}/itens/${queijo.id}`, { quantidade: 1.5 });
  expect(edited).toMatchObject({ quantidade: 1.5, total_centavos: 5000, descricao: 'Queijo' });

  const path = `/comandas/${id}/itens/${agua.id}`;
  await expect(apiClient.delete(path, { data: { motivo_cancelamento: ' ' } })).rejects.toThrow(
    'Motivo do cancelamento',
  );
  await apiClient.delete(path, { data: { motivo_cancelamento: 'quente' } });
  expect(await get(`/comandas/${id}`)).toMatchObject({
    total_centavos: 5000,
    total_itens: 1.5,
    itens: [{}, { status: 'cancelado', observacoes: 'quente', cancelado_por_nome: 'Dona Rita' }],
  });
  expect((await station.queued()).slice(-2)).toMatchObject([
    { tipo: 'comanda_item_editar', payload: { comandaId: id, itemId: queijo.id, quantidade: 1.5 } },
    { tipo: 'comanda_item_remover', payload: { comandaId: id, itemId: agua.id, motivo_cancelamento: 'quente' } },
  ]);
});

test('once its bill is printed, a comanda takes no more, but what it has can be corrected', async ({ station }) => {
  await station.save({
    comandas: [{ id: 'c', ...inShop, numero: '1', status: 'aberta', travada_em: '2024-05-10T12:00:00Z' }],
    itens_comanda: [{ id: 'i', ...inShop, comanda_id: 'c', quantidade: 2, valor_unitario_centavos: 100 }],
  });
  await expect(post('/comandas/c/itens', {})).rejects.toThrow(lockedMessage);
  await expect(post('/comandas/c/itens/lote', { itens: [{}] })).rejects.toThrow(lockedMessage);
  await expect(put('/comandas/c/itens/i', { quantidade: 3 })).rejects.toThrow(lockedMessage);
  expect(await put('/comandas/c/itens/i', { quantidade: 1 })).toMatchObject({ total_centavos: 100 });
});

test('a company that does not sell without stock refuses what it lacks, with what was ordered before', async ({
  station,
}) => {
  await station.save({
    empresa: [{ id: 'loja', permitir_venda_estoque_zerado: false }],
    produtos: [{ id: 'suco', ...inShop, nome: 'Suco', estoque: 3 }],
  });
  const { id } = await post('/comandas', {});
  const order = { itens: [{ produto_id: 'suco', quantidade: 2 }] };
  await post(`/comandas/${id}/itens/lote`, order);
  await expect(post(`/comandas/${id}/itens/lote`, order)).rejects.toThrow('estoque suficiente (disponível: 3)');
  expect(await station.queued()).toHaveLength(2);
});

async function get(path: string, params?: object) {
  return (await apiClient.get(path, { params })).data;
}

async function post(path: string, body: object) {
  return (await apiClient.post(path, body)).data;
}

async function put(path: string, body: object) {
  return (await apiClient.put(path, body)).data;
}
