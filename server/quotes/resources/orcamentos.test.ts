/*
 * Tests quotes from the outside, through requests to a demo server, and follows them into sales,
 * service orders, fiscal notes and messages. Each test starts its own server, logs in, and closes
 * it at the end, so numbers and records of one test don't reach another. Within a test the steps
 * build on each other: later expectations count on the sales, conversions and deletions before
 * them. The demo's own records matter as well, since customers and some totals come from there.
 */
import { expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { assistencia, demoEmpresa } from '../../demo/empresas.ts';

test('a quote is written, changed field by field and billed', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const [cliente] = (await owner('GET', '/clientes')).body;
  const item = { tipo: 'servico', descricao: 'Entrega', desconto_tipo: 'valor' };
  const form = {
    cliente_id: cliente.id,
    colaborador_ids: [],
    validade: '2099-01-31',
    desconto_geral_centavos: 500,
    itens: [{ ...item, quantidade: 1.5, preco_unitario_centavos: 3000, desconto_centavos: 200 }],
  };
  const { body: quote } = await owner('POST', '/orcamentos', form);
  // 1.5 × 3000 is 4500; less the line's 200 that is 4300, and less the general 500 it is 3800. The
  // discounts add up to 700.
  expect(quote).toMatchObject({
    status: 'emitido',
    cliente_nome: cliente.nome,
    subtotal_centavos: 4500,
    total_descontos_centavos: 700,
    valor_total_centavos: 3800,
    itens: [{ ordem: 1, total_centavos: 4300 }],
  });
  // Sends two fields only: validade has to survive, and without the general discount the total
  // rises from 3800 to 4300.
  const change = { observacoes: 'Entregar cedo', desconto_geral_centavos: 0 };
  expect((await owner('PATCH', `/orcamentos/${quote.id}`, change)).body).toMatchObject({
    ...change,
    validade: form.validade,
    valor_total_centavos: 4300,
  });

  const items = [{ ...item, produto_id: null, quantidade: 1, total_centavos: 4300, valor_unitario_centavos: 4300 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 4300, troco_centavos: 0 }];
  // The sale's total is in reais and its lines and payments are in centavos, so 43 and 4300 are
  // the same amount.
  const sale = { total: 43, orcamento_id: quote.id, items, pagamentos };
  const { venda } = (await owner('POST', '/vendas', sale)).body;
  await owner('PATCH', `/orcamentos/${quote.id}/status`, { status: 'finalizado', sem_converter: true });
  // Read afresh, so the sale's id and number are checked as stored and not as the calls before
  // answered them.
  expect((await owner('GET', `/orcamentos/${quote.id}`)).body).toMatchObject({
    status: 'finalizado',
    venda_id: venda.id,
    numero_venda: venda.numero_venda,
  });
  // A billed quote is closed in three ways: it can't be edited, billed a second time or converted.
  expect((await owner('PATCH', `/orcamentos/${quote.id}`, change)).status).toBe(409);
  expect((await owner('POST', '/vendas', sale)).status).toBe(409);
  expect((await owner('POST', `/orcamentos/${quote.id}/converter-os`)).status).toBe(409);

  const open = (await owner('GET', '/orcamentos?status=emitido,entregue&limit=1')).body;
  // The billed quote no longer matches the filter, which leaves two open ones. The total counts
  // matches beyond the page, so a limit of 1 gives 2 pages.
  expect(open).toMatchObject({ data: [{ status: 'emitido' }], pagination: { page: 1, limit: 1, total: 2, pages: 2 } });
  await app.close();
});

test('what was billed can be billed again once its sale is cancelled', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  // The tests here that cancel a sale open the caixa before they do so.
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const [cliente] = (await owner('GET', '/clientes')).body;
  const itens = [{ descricao: 'Montagem', quantidade: 1, preco_unitario_centavos: 9000 }];
  const write = async () => (await owner('POST', '/orcamentos', { cliente_id: cliente.id, itens })).body;
  const read = async (path: string) => (await owner('GET', path)).body;
  const items = [{ tipo: 'servico', produto_id: null, descricao: 'Montagem', quantidade: 1, total_centavos: 9000 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 9000, troco_centavos: 0 }];
  // Returns only the sale's id. The given fields decide what is billed: a quote, or nothing when
  // left empty.
  const sell = async (fields: object) =>
    (await owner('POST', '/vendas', { total: 90, items, pagamentos, ...fields })).body.venda.id;

  // One quote is billed directly, the other by way of its service order, to compare what
  // cancelling does to each.
  const [quote, converted] = [await write(), await write()];
  const { body: order } = await owner('POST', `/orcamentos/${converted.id}/converter-os`, {});
  // The second round proves that cancelling leaves nothing behind that would block billing again.
  for (let round = 0; round < 2; round++) {
    // The second sale names neither quote nor order; the PATCH below ties it to the order.
    const sales = [await sell({ orcamento_id: quote.id }), await sell({})];
    expect((await owner('PATCH', `/ordens-servico/${order.id}`, { venda_id: sales[1] })).status).toBe(200);
    // The sale was set on the order alone, yet the quote has to show it too.
    expect(await read(`/orcamentos/${converted.id}`)).toMatchObject({ status: 'convertido_os', venda_id: sales[1] });
    const reason = { motivo: 'Faturado por engano', senha_proprietario: 'demo1234' };
    // Cancelled one after the other, each call awaited before the next.
    for (const id of sales) await owner('POST', `/vendas/${id}/cancelar`, reason);
    expect(await read(`/orcamentos/${quote.id}`)).toMatchObject({ status: 'emitido', venda_id: null });
    // Only the sale is cleared here. The service order still exists, so the quote stays converted
    // and doesn't return to 'emitido' like the other one.
    expect(await read(`/orcamentos/${converted.id}`)).toMatchObject({ status: 'convertido_os', venda_id: null });
    expect(await read(`/ordens-servico/${order.id}`)).toMatchObject({ venda_id: null });
  }

  // A station without a connection bills the quote, and doesn't know of its service order.
  const venda_id = await sell({ orcamento_id: converted.id, criado_em_offline: new Date().toISOString() });
  // The sale named only the quote. Were it missing on the order, the same work could be billed
  // again from there.
  expect(await read(`/ordens-servico/${order.id}`)).toMatchObject({ venda_id });
  // Once that sale is undone, the work is billed once more, not twice.
  await owner('POST', `/vendas/${venda_id}/cancelar`, {
    motivo: 'Faturado por engano',
    senha_proprietario: 'demo1234',
  });
  const sale = { total: 90, items, pagamentos };
  // Billing the order has to close its quote too, so the next sale, which names the quote, is
  // refused.
  expect((await owner('POST', '/vendas', { ...sale, ordem_servico_id: order.id })).status).toBe(200);
  expect((await owner('POST', '/vendas', { ...sale, orcamento_id: converted.id })).status).toBe(409);
  await app.close();
});

test('a quote is cancelled once, with its sale, and not after it became a service order', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const [cliente] = (await owner('GET', '/clientes')).body;
  const itens = [{ descricao: 'Montagem', quantidade: 1, preco_unitario_centavos: 9000 }];
  const write = async () => (await owner('POST', '/orcamentos', { cliente_id: cliente.id, itens })).body;
  // By default the password is right and no venda_id is sent. Leaving it out differs from sending
  // null: null says that the user saw no sale.
  const cancel = (id: string, senha_proprietario = 'demo1234', seen = {}) =>
    owner('POST', `/orcamentos/${id}/cancelar`, { motivo: 'O cliente desistiu', senha_proprietario, ...seen });

  const billed = await write();
  const items = [{ tipo: 'adicional', produto_id: null, descricao: 'Montagem', quantidade: 1, total_centavos: 9000 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 9000, troco_centavos: 0 }];
  const { venda } = (await owner('POST', '/vendas', { total: 90, orcamento_id: billed.id, items, pagamentos })).body;
  // A wrong password is refused with 403 and changes nothing, so the same quote can be cancelled
  // further down.
  expect((await cancel(billed.id, 'outra')).status).toBe(403);
  // Billed since the user looked: its sale isn't cancelled unseen.
  expect((await cancel(billed.id, 'demo1234', { venda_id: null })).status).toBe(409);
  // The cancelled quote keeps the id of its sale, so the link between the two can still be
  // followed.
  expect((await cancel(billed.id)).body).toMatchObject({ orcamento: { status: 'cancelado', venda_id: venda.id } });
  expect((await owner('GET', `/vendas/${venda.id}`)).body).toMatchObject({ statusPagamento: 'cancelado' });
  // Cancelling isn't repeatable: the second call is a conflict, not a silent success.
  expect((await cancel(billed.id)).status).toBe(409);
  // Only an 'emitido' or 'entregue' quote without a sale can be delivered, and this one fails on
  // both counts.
  expect((await owner('PATCH', `/orcamentos/${billed.id}/status`, { status: 'entregue' })).status).toBe(409);

  const converted = await write();
  // Sent without a body, since all fields of the conversion form are optional.
  expect((await owner('POST', `/orcamentos/${converted.id}/converter-os`)).status).toBe(200);
  expect((await cancel(converted.id)).status).toBe(409);
  await app.close();
});

test("a quote is cancelled after its sale's notes, unless its NF-e can't be cancelled any more", async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', demoEmpresa('oficina'));
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const sales = (await owner('GET', '/vendas/search')).body;
  // Borrows the customer of the demo's sale number 2, found by its number and not by its place in
  // the list.
  const { clienteId: cliente_id } = sales.find((one: { numero_venda: number }) => one.numero_venda === 2);
  // One product and one service, so that the sale can have both an NF-e for goods and an NFS-e for
  // services.
  const lines = [
    { tipo: 'produto', descricao: 'Filtro de óleo', quantidade: 1 },
    { tipo: 'servico', descricao: 'Troca de óleo', quantidade: 1 },
  ];
  // Two lines of 4500 make the 9000 that is paid and the total of 90.
  const itens = lines.map((line) => ({ ...line, preco_unitario_centavos: 4500 }));
  const { id } = (await owner('POST', '/orcamentos', { cliente_id, itens })).body;
  const items = lines.map((line) => ({ ...line, total_centavos: 4500 }));
  const pagamentos = [{ metodo: 'pix', valor_centavos: 9000, troco_centavos: 0 }];
  const sale = { total: 90, orcamento_id: id, cliente_id, items, pagamentos };
  const { venda } = (await owner('POST', '/vendas', sale)).body;
  const emission = await owner('POST', '/fiscal/nfe/emitir-agora', { venda_id: venda.id, cliente_id });
  // The second argument is shown when the check fails, so the server's answer explains a refused
  // emission.
  expect(emission.status, JSON.stringify(emission.body)).toBe(200);
  await owner('POST', '/fiscal/nfse/emitir-agora', { venda_id: venda.id });
  // Reads the note's status from the server each time, to compare it before and after cancelling.
  const serviceNote = async () => (await owner('GET', `/fiscal/nfse/venda/${venda.id}`)).body.nota.status;

  const reason = { motivo: 'O cliente desistiu', senha_proprietario: 'demo1234' };
  // Returns only the message, as that is what tells the two outcomes apart.
  const cancel = async () => (await owner('POST', `/orcamentos/${id}/cancelar`, reason)).body.mensagem;
  expect(await cancel()).toBe(
    `Esta venda tem NF-e autorizada. Cancele antes a venda #${venda.numero_venda} em Busca de Vendas: a nota é cancelada com ela.`,
  );
  // The refusal has to come before anything is cancelled: the service note must still be valid.
  expect(await serviceNote()).toBe('autorizada');
  // Moves the clock 25 hours on, past the time in which the NF-e can be cancelled. Only Date is
  // faked; fake timers would stall whatever waits on real ones.
  vi.useFakeTimers({ now: Date.now() + 25 * 60 * 60 * 1000, toFake: ['Date'] });
  expect(await cancel()).toContain('Orçamento cancelado. A NF-e continua valendo');
  // Now the quote is cancelled although the NF-e stays valid, and the service note is cancelled
  // along with it.
  expect(await serviceNote()).toBe('cancelada');
  // The clock is shared by the whole test file, so it is set back before the next test runs.
  vi.useRealTimers();
  await app.close();
});

test('a deleted quote is gone, but for its number; one whose service order was deleted unbilled is open again', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const [cliente] = (await owner('GET', '/clientes')).body;
  const itens = [{ descricao: 'Montagem', quantidade: 1, preco_unitario_centavos: 9000 }];
  const write = async () => (await owner('POST', '/orcamentos', { cliente_id: cliente.id, itens })).body;

  const quote = await write();
  const convert = async () => (await owner('POST', `/orcamentos/${quote.id}/converter-os`)).body.id;
  // Deletes the order and returns the status that its quote has afterwards.
  const statusWithout = async (orderId: string) => {
    await owner('DELETE', `/ordens-servico/${orderId}`);
    return (await owner('GET', `/orcamentos/${quote.id}`)).body.status;
  };
  // The inner call converts first. Its order was never billed, so deleting it opens the quote
  // again, which is also what lets the next line convert it anew.
  expect(await statusWithout(await convert())).toBe('emitido');
  const billed = await convert();
  const items = [{ tipo: 'adicional', produto_id: null, descricao: 'Montagem', quantidade: 1, total_centavos: 9000 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 9000, troco_centavos: 0 }];
  // Billed through the order and not through the quote.
  const { venda } = (await owner('POST', '/vendas', { total: 90, ordem_servico_id: billed, items, pagamentos })).body;
  // The deleted order had a sale, so the quote isn't opened for a second billing.
  expect(await statusWithout(billed)).toBe('convertido_os');
  await owner('POST', '/caixa/abertura', { valor: 100 });
  await owner('POST', `/vendas/${venda.id}/cancelar`, {
    motivo: 'Faturado por engano',
    senha_proprietario: 'demo1234',
  });
  // With the sale cancelled and the order already deleted, nothing holds the quote any more.
  expect((await owner('GET', `/orcamentos/${quote.id}`)).body.status).toBe('emitido');
  const next = (await owner('POST', '/ordens-servico', { cliente_id: cliente.id, itens })).body;
  // The two deleted orders used up numbers 1 and 2, so this one is 3, though it is the only one
  // listed. The number is answered as a string.
  expect([next.numero, (await owner('GET', '/ordens-servico')).body.data.length]).toEqual(['3', 1]);

  expect((await owner('DELETE', `/orcamentos/${quote.id}`)).status).toBe(204);
  for (const method of ['GET', 'PATCH', 'DELETE'] as const) {
    // PATCH needs a body to be a fair try; an empty one is enough, as the quote must be missing
    // before its fields matter.
    expect((await owner(method, `/orcamentos/${quote.id}`, method === 'PATCH' ? {} : undefined)).status).toBe(404);
  }
  // Numbers are searchable, so the deleted quote would turn up here if the list didn't leave it
  // out.
  expect((await owner('GET', `/orcamentos?search=${quote.numero}`)).body.data).toEqual([]);
  // The next number goes on from the deleted quote's, which isn't given out again.
  expect(Number((await write()).numero)).toBe(Number(quote.numero) + 1);
  await app.close();
});

test('the cost of a line is the one of its product, and only for those who may see it', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', assistencia);
  // Both users belong to the same company, so a difference in the answers comes from their rights
  // and not from the data.
  const technician = await logIn(app, 'tecnico', assistencia);
  const [cliente] = (await owner('GET', '/clientes')).body;
  const { body: produto } = await owner('POST', '/produtos', { nome: 'Película', preco: 30, custo: 8.5 });
  const line = { produto_id: produto.id, descricao: 'Película', quantidade: 2, preco_unitario_centavos: 3000 };
  // The technician sends no cost. The server takes it from the product, as the owner's view
  // further down shows.
  const { body: quote } = await technician('POST', '/orcamentos', { cliente_id: cliente.id, itens: [line] });
  const hidden = { custo_unitario_centavos: null, custo_unitario_atual_centavos: null };
  // Hidden costs are answered as null, not left out.
  expect(quote.itens).toMatchObject([hidden]);

  await owner('PATCH', `/produtos/${produto.id}`, { custo: 9 });
  // 850 was recorded when the quote was written at a cost of 8.5; 900 is the product's cost after
  // the change to 9.
  const seen = { custo_unitario_centavos: 850, custo_unitario_atual_centavos: 900 };
  const itensOf = async () => (await owner('GET', `/orcamentos/${quote.id}`)).body.itens;
  expect(await itensOf()).toMatchObject([seen]);

  // Two lines of the same product, both without an id. The first takes over the earlier line's
  // recorded 850 in spite of its new quantity, and the second is new and gets today's 900.
  await technician('PATCH', `/orcamentos/${quote.id}`, { itens: [{ ...line, quantidade: 3 }, line] });
  expect(await itensOf()).toMatchObject([seen, { custo_unitario_centavos: 900 }]);
  await app.close();
});

test('a quote goes out over WhatsApp once the company is connected and the customer has a phone', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const itens = [{ descricao: 'Frete', quantidade: 1, preco_unitario_centavos: 2000 }];
  // Makes a new customer and quote for each try, so the phone and the company are what differ.
  const sendTo = async (telefone: string | null, api = owner) => {
    const { body: cliente } = await api('POST', '/clientes', { nome: 'Nilo', telefone });
    const { body: quote } = await api('POST', '/orcamentos', { cliente_id: cliente.id, itens });
    return api('POST', `/orcamentos/${quote.id}/enviar-whatsapp`, { html: '<p>Orçamento</p>', mensagem: 'Olá!' });
  };
  // The number goes out without its leading plus sign.
  expect(await sendTo('+5519990010777')).toEqual({ status: 200, body: { numero: '5519990010777' } });
  expect(await sendTo(null)).toMatchObject({ status: 400, body: { erro: 'TELEFONE_INVALIDO' } });
  // A second company of the demo, which has no WhatsApp connection. The phone is the one that
  // worked above, so only the connection can be the cause.
  const unconnected = await logIn(app, 'demo', assistencia);
  expect((await sendTo('+5519990010777', unconnected)).body.codigo).toBe('WHATSAPP_DESCONECTADO');
  await app.close();
});
