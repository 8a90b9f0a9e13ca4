import { beforeEach, expect, onTestFinished, vi } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { connectToMarket } from '../../../../../testing/station-line.ts';
import type { Orcamento } from '../../../quotes/orcamento-record.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { listRefusedChanges, repeatRefusedChange } from '../../sync/refused-list.ts';
import { replaySyncQueue } from '../../sync/replay-sync-queue.ts';
import { mirrorQuote, mirrorQuoteCancel, mirrorQuoteConversion, mirrorQuoteDeletion } from '../mirror/quotes.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

const inShop = { empresa_id: 'loja' };
const tecido = { tipo: 'Produto', produto_id: 'tecido', descricao: 'Tecido', quantidade: 1.5 };
const corte = { tipo: 'Servico', produto_id: 'x', servico_id: 'corte', quantidade: 1, preco_unitario_centavos: 2000 };

test('a quote is written, changed, delivered, billed and deleted', async ({ station }) => {
  await station.save({
    clientes: [{ id: 'maria', ...inShop, nome: 'Maria', cpf: '', cnpj: '11.222', prazo_vencimento: '15' }],
    colaboradores: [{ id: 'ana', usuario_id: 'dono', nome: 'Ana', email: 'ana@loja' }],
    sistema_forma_pagamento: [{ id: 'pix', codigo: 'pix', nome: 'Pix' }],
  });
  const form = {
    cliente_id: 'maria',
    colaborador_ids: ['', 'ana', 'ana'],
    forma_pagamento_id: 'pix',
    aparelho_modelo: 'Celular X',
    aparelho_senha: 'L 1-4-7',
    aparelho_checklist: [{ item: 'Tela', estado: 'Trincada' }],
    evidencias_fotos: ['/fotos/1.jpg'],
    desconto_geral_centavos: 500,
    itens: [{ ...tecido, preco_unitario_centavos: 333, desconto_tipo: 'valor' }, corte],
  };
  const { data: created } = await apiClient.post<Orcamento>('/orcamentos', form);
  expect(created).toMatchObject({
    numero: expect.stringMatching(/^\d{6}$/),
    status: 'emitido',
    cliente_nome: 'Maria',
    cliente_cpf: '11.222',
    cliente_prazo_vencimento: 15,
    forma_pagamento_codigo: 'pix',
    colaborador_id: 'ana',
    colaboradores: [{ id: 'ana', nome: 'Ana', email: 'ana@loja' }],
    aparelho_modelo: 'Celular X',
    aparelho_senha: 'L 1-4-7',
    evidencias_fotos: ['/fotos/1.jpg'],
    validade: null,
    parcelas: 1,
    subtotal_centavos: 2500,
    total_descontos_centavos: 500,
    valor_total_centavos: 2000,
    itens: [
      { ordem: 1, tipo: 'produto', produto_id: 'tecido', total_centavos: 500, desconto_tipo: 'valor' },
      { ordem: 2, tipo: 'servico', produto_id: null, servico_id: 'corte', total_centavos: 2000 },
    ],
  });

  expect((await apiClient.get('/orcamentos')).data.data).toEqual([
    expect.not.objectContaining({ aparelho_senha: expect.anything() }),
  ]);

  const path = `/orcamentos/${created.id}`;
  const edit = async (changes: object) => (await apiClient.patch<Orcamento>(path, changes)).data;
  const discounted = { subtotal_centavos: 2500, total_descontos_centavos: 0, valor_total_centavos: 2500 };
  expect(await edit({ desconto_geral_centavos: 0, aparelho_modelo: 'Celular Y', status: 'aprovado' })).toMatchObject({
    ...discounted,
    aparelho_modelo: 'Celular Y',
    status: 'emitido',
  });
  expect(await edit({ validade: '2030-01-31' })).toMatchObject({ ...discounted, validade: '2030-01-31' });
  const edited = await edit({ itens: [corte], colaborador_ids: [] });
  expect(edited).toMatchObject({ valor_total_centavos: 2000, colaborador_id: null, colaboradores: [] });
  expect(edited.itens).toHaveLength(1);

  const setStatus = (body: object, quote = path) => apiClient.patch(`${quote}/status`, body);
  const needsServer = 'Essa mudanca de status do orcamento exige conexao com a internet.';
  await expect(setStatus({ status: 'finalizado' }, '/orcamentos/outro')).rejects.toThrow(needsServer);
  await expect(setStatus({ status: 'entregue' }, '/orcamentos/outro')).rejects.toThrow('Orcamento nao encontrado.');
  expect((await setStatus({ status: 'entregue', sem_converter: true })).data.status).toBe('entregue');
  await setStatus({ status: 'finalizado', sem_converter: true });
  await expect(edit({ validade: null })).rejects.toThrow('Orcamento nao pode ser editado neste status.');

  expect((await apiClient.delete(path)).data).toBeNull();
  await apiClient.delete(path);
  expect((await apiClient.get(path)).data).toBeNull();
  const { id } = created;
  expect((await station.queued()).map(({ tipo, payload }) => [tipo, payload])).toEqual([
    [
      'orcamento_criar',
      {
        ...form,
        aparelho_senha: expect.not.stringContaining('1-4-7'),
        id,
        offline_id: id,
        atualizado_em: created.atualizado_em,
      },
    ],
    ['orcamento_editar', { id, desconto_geral_centavos: 0, aparelho_modelo: 'Celular Y', status: 'aprovado' }],
    ['orcamento_editar', { id, validade: '2030-01-31' }],
    ['orcamento_editar', { id, itens: [corte], colaborador_ids: [] }],
    ['orcamento_status_atualizar', { id, status: 'entregue' }],
    ['orcamento_status_atualizar', { id, status: 'finalizado', sem_converter: true }],
    ['orcamento_excluir', { id }],
    ['orcamento_excluir', { id }],
  ]);
});

test('edits made here follow each other on the server, and undo nothing that others have saved', async ({
  station: _,
}) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const line = await connectToMarket();
  // The server tells the states of a quote apart by the second.
  const passTime = () => void vi.setSystemTime(Date.now() + 2000);
  line.loses = () => {
    passTime();
    return false;
  };
  const [cliente] = (await line.elsewhere('GET', '/clientes')).body;
  const editTwice = async (id: string) => {
    for (const validade of ['2030-01-31', '2030-02-28']) {
      const { atualizado_em } = (await apiClient.get<Orcamento>(`/orcamentos/${id}`)).data;
      await apiClient.patch(`/orcamentos/${id}`, { validade, atualizado_em });
    }
  };
  const replay = async () => {
    line.restore();
    const { synced, failed } = await replaySyncQueue();
    return [synced, failed];
  };

  line.cut();
  const { data: created } = await apiClient.post<Orcamento>('/orcamentos', { cliente_id: cliente.id, itens: [corte] });
  await editTwice(created.id);
  expect(await replay()).toEqual([3, 0]);
  const [{ id }] = (await line.elsewhere('GET', '/orcamentos?limit=1')).body.data;
  const path = `/orcamentos/${id}`;
  const there = async () => (await line.elsewhere('GET', path)).body.validade;
  expect(await there()).toBe('2030-02-28');

  line.cut();
  await editTwice(id);
  passTime();
  await line.elsewhere('PATCH', `${path}/status`, { status: 'entregue' });
  expect(await replay(), 'a status that others changed').toEqual([2, 0]);

  line.cut();
  await editTwice(id);
  passTime();
  await line.elsewhere('PATCH', path, { validade: '2031-12-31' });
  expect(await replay()).toEqual([0, 2]);
  expect(await there()).toBe('2031-12-31');
  const waiting = { title: expect.stringContaining('edição'), reason: expect.stringContaining('Repetir grava') };
  const refused = await listRefusedChanges();
  expect(refused).toMatchObject([waiting, waiting]);
  for (const change of refused) await repeatRefusedChange(change);
  expect(await there()).toBe('2030-02-28');
});

test('a quote made here names the shop, the address of its customer and what its products are and cost', async ({
  station,
}) => {
  await station.save({
    empresa: [{ id: 'loja', ...inShop, nome: 'Razão Ltda', nome_fantasia: 'Oficina', endereco: 'Rua A, 1' }],
    clientes: [{ id: 'maria', ...inShop, nome: 'Maria' }],
    clientes_enderecos: [{ id: 'e1', ...inShop, cliente_id: 'maria', endereco: 'Rua B', numero: '2', principal: true }],
    produtos: [{ id: 'tecido', ...inShop, nome: 'Tecido', codigo: '77', unidade_medida_codigo: 'm', custo: 2.5 }],
    colaboradores: ['ana', 'rui'].map((id) => ({ id, usuario_id: 'dono', nome: id, email: '', senha_hash: 'segredo' })),
    colaborador_empresas: [{ id: 'l1', ...inShop, colaborador_id: 'rui' }],
  });
  const itens = [{ ...tecido, preco_unitario_centavos: 1000, custo_unitario_centavos: 200 }];
  const { data } = await apiClient.post<Orcamento>('/orcamentos', { cliente_id: 'maria', itens });
  expect((await apiClient.get(`/orcamentos/${data.id}`)).data).toMatchObject({
    empresa_nome: 'Oficina',
    empresa_rua: 'Rua A, 1',
    cliente_endereco: 'Rua B',
    cliente_numero_endereco: '2',
    itens: [{ codigo_interno: '77', unidade_medida_codigo: 'm', custo_unitario_atual_centavos: 250 }],
  });
  expect((await apiClient.get('/colaboradores')).data).toEqual([expect.objectContaining({ id: 'rui' })]);
  expect((await apiClient.get('/colaboradores')).data[0]).not.toHaveProperty('senha_hash');
});

test('an incomplete quote, or one of more than there is, is refused', async ({ station }) => {
  await station.save({
    empresa: [{ id: 'loja', ...inShop, permitir_venda_estoque_zerado: false }],
    produtos: [{ id: 'tecido', ...inShop, nome: 'Tecido', estoque: 1 }],
  });
  const create = (body: object) => apiClient.post('/orcamentos', body);
  await expect(create({ itens: [corte] })).rejects.toThrow('Cliente e obrigatorio.');
  await expect(create({ cliente_id: 'maria', itens: [] })).rejects.toThrow('Informe ao menos um item.');
  await expect(create({ cliente_id: 'maria', itens: [tecido] })).rejects.toThrow('estoque suficiente');
  expect(await station.rows('orcamentos')).toEqual([]);
  expect(await station.queued()).toEqual([]);
});

test('quotes are listed by status, number and customer, newest first', async ({ station }) => {
  const quote = (id: string, criado_em: string | null, fields: object = {}) => {
    return { id, ...inShop, usuario_id: 'dono', numero: `10${id}`, status: 'emitido', criado_em, ...fields };
  };
  await station.save({
    clientes: [{ id: 'joao', ...inShop, nome: 'João' }],
    orcamentos: [
      quote('1', '2024-05-10 12:30:00', { cliente_id: 'joao' }),
      quote('2', '2024-05-10T15:00:00.000Z', { status: 'entregue' }),
      quote('3', null, { status: 'finalizado' }),
      quote('4', '2024-05-11T15:00:00.000Z', { excluido: true }),
      quote('5', '2024-05-11T15:00:00.000Z', { usuario_id: 'outro' }),
    ],
  });
  const list = async (params: object) => {
    const { data, pagination } = (await apiClient.get('/orcamentos', { params })).data;
    return { ids: data.map(({ id }: Orcamento) => id), ...pagination };
  };
  expect(await list({ limit: 500, page: 0 })).toEqual({
    ids: ['1', '2', '3'],
    page: 1,
    limit: 200,
    total: 3,
    pages: 1,
  });
  expect(await list({ limit: 2, page: '2' })).toMatchObject({ ids: ['3'], pages: 2 });
  expect(await list({ status: 'emitido,entregue' })).toMatchObject({ ids: ['1', '2'] });
  expect(await list({ search: 'joao' })).toMatchObject({ ids: ['1'], limit: 100 });
  expect(await list({ search: '102' })).toMatchObject({ ids: ['2'] });
});

test("the server's answer replaces a quote's items and staff", async ({ station }) => {
  const { bridge, companyId } = station;
  const answer = { bridge, companyId, payload: {}, isReplay: false };
  const item = { orcamento_id: 'q1', quantidade: 1 };
  const ana = { id: 'ana', nome: 'Ana' };
  const quote = { id: 'q1', ...inShop, numero: '1', status: 'emitido' };
  const path = '/orcamentos/q1';
  await mirrorQuote({ ...answer, path, response: { ...quote, itens: [{ id: 'i1', ...item }], colaboradores: [ana] } });
  await mirrorQuote({ ...answer, path, response: { ...quote, itens: [{ id: 'i2', ...item }], colaboradores: [ana] } });
  await mirrorQuote({ ...answer, path: `${path}/status`, response: { ...quote, status: 'entregue' } });
  expect((await apiClient.get(path)).data).toMatchObject({
    status: 'entregue',
    itens: [{ id: 'i2' }],
    colaboradores: [{ id: 'ana' }],
  });
  expect(await station.rows('orcamento_itens')).toMatchObject([inShop, inShop]);

  await mirrorQuoteConversion({ ...answer, path: `${path}/converter-os`, response: { id: 'os1', numero: '1' } });
  expect((await apiClient.get(path)).data).toMatchObject({ status: 'convertido_os', numero: '1' });
  await mirrorQuoteCancel({ ...answer, path: `${path}/cancelar`, response: { mensagem: 'Orçamento cancelado.' } });
  expect((await apiClient.get(path)).data).toMatchObject({ status: 'cancelado', itens: [{ id: 'i2' }] });

  await mirrorQuoteDeletion({ ...answer, path, response: {} });
  expect((await apiClient.get(path)).data).toBeNull();
});
