/*
 * Tests the service order routes through a demo server, with the owner logged in over the same API
 * that the app uses. The tests cover searching and partial edits, edits that are stale or
 * repeated, and the path of an order from opening to billing. Each test starts its own server and
 * closes it at the end, so records don't carry over from one to the next.
 */
import { expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

test('a service order is found by its plate and changed field by field', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const [cliente] = (await owner('GET', '/clientes')).body;
  const item = { tipo: 'servico', descricao: 'Revisão', desconto_tipo: 'valor' };
  // The total is 2 x 5000 = 10000, less 1000 on the line and 900 on the whole order, which gives
  // 8100 centavos.
  const form = {
    cliente_id: cliente.id,
    veiculo_placa: 'ABC-1234',
    desconto_geral_centavos: 900,
    itens: [{ ...item, quantidade: 2, preco_unitario_centavos: 5000, desconto_centavos: 1000 }],
  };
  const { body: order } = await owner('POST', '/ordens-servico', form);
  await owner('POST', '/ordens-servico', { ...form, veiculo_placa: 'XYZ-9876' });
  expect(order).toMatchObject({ status: 'aberta', cliente_nome: cliente.nome, valor_total_centavos: 8100 });

  const found = async (query: string) => (await owner('GET', `/ordens-servico?${query}`)).body;
  // The list leaves out the device password while the answer to a new order includes it, so it is
  // taken off before the two are compared.
  const { aparelho_senha: _, ...listed } = order;
  expect(await found('search=abc&page=1&limit=30')).toMatchObject({ data: [listed], pagination: { total: 1 } });
  expect(await found('limit=1')).toMatchObject({ pagination: { total: 2, totalPages: 2 } });
  expect((await found('orcamento_id=nenhum')).data).toEqual([]);

  // The form carries one field, and the lines and the total must come back unchanged.
  expect((await owner('PATCH', `/ordens-servico/${order.id}`, { diagnostico: 'Freio gasto' })).body).toMatchObject({
    diagnostico: 'Freio gasto',
    itens: order.itens,
    valor_total_centavos: 8100,
  });
  await app.close();
});

test('an edit of an older state is refused, and one whose answer was lost is made once', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const [cliente] = (await owner('GET', '/clientes')).body;
  const itens = [{ tipo: 'servico', descricao: 'Revisão', quantidade: 1, preco_unitario_centavos: 8000 }];
  // Just Date is faked, so real timers keep running for the server. The clock starts a minute
  // back, and the two steps of five seconds below keep it behind the real time.
  vi.useFakeTimers({ now: Date.now() - 60_000, toFake: ['Date'] });
  for (const path of ['/ordens-servico', '/orcamentos']) {
    const { body: opened } = await owner('POST', path, { cliente_id: cliente.id, itens });
    const edit = (fields: object) => owner('PATCH', `${path}/${opened.id}`, fields);
    // Moves the clock on so that the edit gets a later atualizado_em than the opening did. Without
    // the step both could fall in the same instant, and the old state would not look old.
    vi.setSystemTime(Date.now() + 5000);
    const { atualizado_em } = opened;
    const mine = { observacoes: 'Ligar antes', atualizado_em, offline_id: `edit-${opened.id}` };
    expect((await edit(mine)).status).toBe(200);
    // The repeated edit carries an atualizado_em that its first run has made stale. It still
    // succeeds, because its offline_id is recognised before the times are compared.
    expect(await edit(mine)).toMatchObject({ status: 200, body: { observacoes: 'Ligar antes' } });
    // Without an offline_id the same old time is refused.
    expect((await edit({ itens, atualizado_em })).body.erro).toBe('EDICAO_DESATUALIZADA');
  }
  vi.useRealTimers();
  await app.close();
});

test('a service order keeps to its flow and is billed once', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const [cliente] = (await owner('GET', '/clientes')).body;
  const itens = [{ tipo: 'servico', descricao: 'Revisão', quantidade: 1, preco_unitario_centavos: 8000 }];
  const { body: order } = await owner('POST', '/ordens-servico', { cliente_id: cliente.id, itens });
  const change = async (fields: object) => (await owner('PATCH', `/ordens-servico/${order.id}`, fields)).status;
  // An open order can't be finished before it is started, hence the first 409. Setting andamento
  // twice is accepted, and a paused order goes back to andamento before it is finished. Once
  // finished, it can be neither cancelled nor reopened.
  const steps = ['concluida', 'andamento', 'andamento', 'pausada', 'andamento', 'concluida', 'cancelada', 'aberta'];
  const answers = [];
  // The changes are sent one after another, since the answer to each depends on the status left by
  // the one before.
  for (const status of steps) answers.push(await change({ status }));
  expect(answers).toEqual([409, 200, 200, 200, 200, 200, 409, 409]);

  const items = [{ tipo: 'servico', produto_id: null, descricao: 'Revisão', quantidade: 1, total_centavos: 8000 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 8000, troco_centavos: 0 }];
  const sell = (billed = {}) => owner('POST', '/vendas', { total: 80, items, pagamentos, ...billed });
  const { id: venda_id } = (await sell({ ordem_servico_id: order.id })).body.venda;
  expect((await sell({ ordem_servico_id: order.id })).status).toBe(409);
  // The customer paid online while the order was billed elsewhere.
  const paid = { pagamentos: [{ ...pagamentos[0], metodo: 'pix_online' }] };
  // Money already paid online can't be turned away, so this sale goes through where the last one
  // got 409, but without a link to the order.
  const alone = await sell({ ordem_servico_id: order.id, ...paid });
  expect(alone.body.venda).toMatchObject({ ordem_servico_id: null, total_centavos: 8000 });
  // Naming the sale that already billed the order is accepted, and naming another sale is refused.
  expect(await change({ venda_id })).toBe(200);
  expect(await change({ venda_id: (await sell()).body.venda.id })).toBe(409);
  const billing = { origemVenda: 'ordem_servico', temNotaServico: true };
  expect((await owner('GET', `/vendas/${venda_id}`)).body).toMatchObject(billing);
  await app.close();
});
