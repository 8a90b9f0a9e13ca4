import { beforeEach, expect } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { todaySaoPaulo } from '../../days.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

const inShop = { empresa_id: 'loja' };

test('a customer is registered, changed and deleted, and the server learns of all that was typed', async ({
  station,
}) => {
  const form = {
    nome: 'Padaria São João',
    tipo_cliente: 'PJ',
    cnpj: '11.222.333/0001-81',
    inscricao_estadual: '123',
    prazo_vencimento: 15,
    saldo_credito: 12.5,
    permitir_fiado_links_publicos: true,
  };
  const { data: created } = await apiClient.post('/clientes', form);
  expect(created).toMatchObject({ ...form, email: null, ativo: true, saldo_credito_centavos: 1250 });
  const path = `/clientes/${created.id}`;
  expect(await list({ search: 'joao' })).toMatchObject([{ ...form, saldo_devedor: 0, ativo: true, excluido: false }]);

  const { data: edited } = await apiClient.patch(path, { telefone: '(11) 98888-7777' });
  expect(edited).toMatchObject({ inscricao_estadual: '123', telefone: '(11) 98888-7777', saldo_credito: 12.5 });
  await apiClient.patch(path, { saldo_credito: 300 });
  expect(await list({ q: '98888' })).toMatchObject([{ saldo_credito_centavos: 1250, saldo_credito: 12.5 }]);
  await expect(apiClient.patch('/clientes/outro', {})).rejects.toThrow('Cliente nao encontrado no cache local.');

  expect((await apiClient.delete(path)).data).toEqual({ ok: true });
  expect(await list()).toEqual([]);
  const { id } = created;
  expect((await station.queued()).map(({ tipo, payload }) => [tipo, payload])).toEqual([
    ['cliente_criar', { ...form, id, offline_id: id }],
    ['cliente_editar', { id, telefone: '(11) 98888-7777' }],
    ['cliente_editar', { id, saldo_credito: 300 }],
    ['cliente_excluir', { id }],
  ]);
});

test('customers are listed by name, with their main address and their debt', async ({ station }) => {
  await station.save({
    clientes: [
      {
        id: 'z',
        ...inShop,
        usuario_id: 'dono',
        nome: 'Zeca',
        cpf: '123.456.789-00',
        endereco: 'Rua Velha',
        saldo_credito_centavos: 500,
      },
      {
        id: 'e',
        ...inShop,
        usuario_id: 'dono',
        nome: 'Érica',
        ativo: false,
        data_nascimento: `1990-${todaySaoPaulo().slice(5, 7)}-01`,
      },
      { id: 'f', ...inShop, usuario_id: 'dono', nome: 'Fábio', excluido: true },
      { id: 'g', ...inShop, usuario_id: 'outro', nome: 'Gil' },
    ],
    clientes_enderecos: [
      { id: 'e1', ...inShop, cliente_id: 'e', endereco: 'Rua A', cidade: 'Santos', principal: true },
      { id: 'e2', ...inShop, cliente_id: 'e', endereco: 'Rua B', principal: false },
      { id: 'e3', ...inShop, cliente_id: 'e', endereco: 'Rua C', principal: true, excluido: true },
    ],
    vendas: [
      { id: 'v1', ...inShop, cliente_id: 'e' },
      { id: 'v2', ...inShop, cliente_id: 'z' },
      { id: 'v3', ...inShop, cliente_id: 'z', excluido: 1 },
    ],
    usuario_pagamentos_venda: ['v1', 'v2', 'v3'].map((venda_id) => {
      return { id: `p-${venda_id}`, ...inShop, venda_id, valor_centavos: 10_000, recebido_centavos: 2000 };
    }),
    pagamento_status: [
      { id: 's1', pagamento_id: 'p-v1', status: 'pendente', criado_em: '2024-05-10T12:00:00Z' },
      { id: 's2', pagamento_id: 'p-v2', status: 'aprovado', criado_em: '2024-05-10 10:00:00' },
      { id: 's3', pagamento_id: 'p-v2', status: 'pendente', criado_em: '2024-05-10T12:30:00Z' },
      { id: 's4', pagamento_id: 'p-v3', status: 'pendente', criado_em: '2024-05-10T12:00:00Z' },
    ],
  });

  expect(await list()).toMatchObject([
    { nome: 'Érica', endereco: 'Rua A', cidade: 'Santos', saldo_devedor: 80, ativo: false },
    { nome: 'Zeca', endereco: 'Rua Velha', cidade: null, saldo_devedor: 0, ativo: true },
  ]);
  expect(await list({ somenteDevedores: true })).toMatchObject([{ nome: 'Érica' }]);
  expect(await list({ somenteComCredito: true })).toMatchObject([{ nome: 'Zeca' }]);
  expect(await list({ somenteAniversariantes: true })).toMatchObject([{ nome: 'Érica' }]);
  expect(await list({ search: '456' })).toMatchObject([{ nome: 'Zeca' }]);
  expect(await list({ search: '123 456 789' })).toMatchObject([{ nome: 'Zeca' }]);
  expect(await list({ page: 2, perPage: 1 })).toMatchObject({
    data: [{ nome: 'Zeca' }],
    page: 2,
    perPage: 1,
    total: 2,
  });
  expect(await list({ page: 1 })).toMatchObject({ perPage: 50 });
  expect(await list({ perPage: '500' })).toMatchObject({ page: 1, perPage: 200 });
  expect(await list({ page: 'x' })).toHaveLength(2);
  expect((await apiClient.get('/clientes/e')).data).toMatchObject({ nome: 'Érica', saldo_devedor: 80 });
  await expect(apiClient.get('/clientes/f')).rejects.toThrow('Cliente nao encontrado no cache local.');
  expect((await apiClient.get('/clientes/e/enderecos')).data.enderecos).toMatchObject([{ id: 'e1' }, { id: 'e2' }]);
});

async function list(params: object = {}) {
  return (await apiClient.get('/clientes', { params })).data;
}
