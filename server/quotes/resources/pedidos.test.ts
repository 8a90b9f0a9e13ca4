/*
 * Tests the board of pedidos through the API of a demo server: how a pedido follows its quote and
 * service order, how finished jobs are treated, how a company arranges its own columns, and which
 * rights allow deleting. The first three tests share openBoard, which logs in and returns small
 * helpers bound to that session. The last one logs in twice, since it needs an owner who changes
 * the rights of a technician.
 */
import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { assistencia } from '../../demo/empresas.ts';
import { lauro } from '../../staff/demo/technicians.ts';

async function openBoard() {
  const app = createDemoServer();
  const api = await logIn(app, 'demo');
  const [cliente] = (await api('GET', '/clientes')).body;
  const statuses = (await api('GET', '/pedidos/status')).body as { id: string; codigo: string | null }[];
  // Looks a column up by its code, as ids are not fixed in the tests. Columns that a company adds
  // have a null code and can't be found this way.
  const statusOf = (codigo: string) => statuses.find((status) => status.codigo === codigo)?.id;
  const write = async (fields: object = {}) =>
    (await api('POST', '/pedidos', { cliente_id: cliente.id, ...fields })).body;
  const read = async (id: string) => (await api('GET', `/pedidos/${id}`)).body;
  return { app, api, cliente, statuses, statusOf, write, read };
}

test('a pedido follows its quote into production, and loses the link to what is deleted', async () => {
  const { app, api, cliente, write, read } = await openBoard();
  // The empty date of a blank form field is expected back as null.
  const pedido = await write({ descricao: 'Portão de correr', data_prevista: '' });
  expect(pedido).toMatchObject({ status_codigo: 'novo', data_prevista: null, cliente: { nome: cliente.nome } });

  const itens = [{ descricao: 'Portão', quantidade: 1, preco_unitario_centavos: 250_000 }];
  const { body: quote } = await api('POST', '/orcamentos', { cliente_id: cliente.id, pedido_id: pedido.id, itens });
  // The quote already names the pedido; this edit adds the link in the other direction, from which
  // orcamento_status is read below.
  await api('PATCH', `/pedidos/${pedido.id}`, { orcamento_id: quote.id, status: 'orcamento' });
  expect(await read(pedido.id)).toMatchObject({ status_codigo: 'orcamento', orcamento_status: 'emitido', os_id: null });

  // No edit of the pedido follows: the conversion itself must move it to producao and give it the
  // id of the new order.
  const { body: order } = await api('POST', `/orcamentos/${quote.id}/converter-os`);
  const inProduction = { status_codigo: 'producao', orcamento_status: 'convertido_os', os_status: 'aberta' };
  expect(await read(pedido.id)).toMatchObject({ ...inProduction, os_id: order.id });

  await api('DELETE', `/orcamentos/${quote.id}`);
  // The two links are independent. Deleting the quote empties its own fields and leaves the
  // service order in place until that is deleted as well.
  expect(await read(pedido.id)).toMatchObject({ orcamento_id: null, orcamento_status: null, os_id: order.id });
  await api('DELETE', `/ordens-servico/${order.id}`);
  expect(await read(pedido.id)).toMatchObject({ os_id: null, os_status: null });
  await app.close();
});

test('a finished pedido keeps its status, and stands after the open ones', async () => {
  const { app, api, statusOf, write, read } = await openBoard();
  const open = await write({ descricao: 'Estante' });
  const finished = await write({ descricao: 'Estante', status_id: statusOf('finalizado') });
  // Moving a finished pedido by status_id is refused outright. In the edit below, which gives the
  // status by its code, the status is passed over while the new description is saved.
  expect((await api('PATCH', `/pedidos/${finished.id}`, { status_id: statusOf('novo') })).status).toBe(409);
  await api('PATCH', `/pedidos/${finished.id}`, { status: 'orcamento', descricao: 'Estante alta' });
  expect(await read(finished.id)).toMatchObject({ status_codigo: 'finalizado', descricao: 'Estante alta' });

  // The finished pedido was created last, so sorting by newest alone would put it on this page of
  // one. The open one must come instead, and the total still counts both.
  const { data, total } = (await api('GET', '/pedidos?search=estante&page=1&perPage=1')).body;
  expect({ id: data[0].id, total }).toEqual({ id: open.id, total: 2 });
  await app.close();
});

test('a company adds columns to the built-in ones, moves them and removes the empty ones', async () => {
  const { app, api, statuses, write } = await openBoard();
  const colour = { cor_hexa: '#1976d2' };
  const { body: waiting } = await api('POST', '/pedidos/status', { descricao: ' Aguardando peça ', ...colour });
  expect(waiting).toMatchObject({ descricao: 'Aguardando peça', tipo: 'custom', codigo: null });

  const [first] = statuses;
  // Names just two columns, the new one as 1 and the former first as 2. The columns left out are
  // expected to follow in the order they had.
  const ordem = [waiting.id, first?.id].map((status_id, index) => ({ status_id, ordem: index + 1 }));
  await api('PUT', '/pedidos/status-ordem', { ordem });
  const after = (await api('GET', '/pedidos/status')).body;
  expect(after.map(({ id }: { id: string }) => id)).toEqual([waiting.id, ...statuses.map(({ id }) => id)]);

  const pedido = await write({ status_id: waiting.id });
  // A column that still holds a pedido can't be removed. Once the pedido is deleted, the same
  // request succeeds.
  expect((await api('DELETE', `/pedidos/status/${waiting.id}`)).status).toBe(409);
  await api('DELETE', `/pedidos/${pedido.id}`);
  expect((await api('DELETE', `/pedidos/status/${waiting.id}`)).status).toBe(204);
  // Built-in columns can be moved, as above, but neither renamed nor removed.
  for (const [method, body] of [['PUT', { descricao: 'Outro', ...colour }], ['DELETE']] as const) {
    expect((await api(method, `/pedidos/status/${first?.id}`, body)).status).toBe(409);
  }
  await app.close();
});

test('only who may open a screen that deletes them deletes customers, quotes and pedidos', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', assistencia);
  const technician = await logIn(app, 'tecnico', assistencia);
  const [customers, quotes, board] = ['109', '145', '149'];
  // Takes all three rights away first, so that the result doesn't depend on what the technician
  // has in the demo data.
  for (const right of [customers, quotes, board]) {
    await owner('DELETE', `/colaboradores/${lauro}/empresas/${assistencia}/permissoes/${right}`);
  }
  const statuses = async () => {
    // The ids match no record, so nothing is deleted. A 403 shows that the right was missing, and
    // a 404 that the caller got past that check to the lookup.
    const paths = ['/clientes/nenhum', '/orcamentos/nenhum', '/pedidos/nenhum'];
    return Promise.all(paths.map(async (path) => (await technician('DELETE', path)).status));
  };
  expect(await statuses()).toEqual([403, 403, 403]);
  await owner('POST', `/colaboradores/${lauro}/permissoes`, { empresa_id: assistencia, permissao_id: board });
  // The right to the board alone is enough for deleting quotes and pedidos, but not customers.
  expect(await statuses()).toEqual([403, 404, 404]);
  await app.close();
});
