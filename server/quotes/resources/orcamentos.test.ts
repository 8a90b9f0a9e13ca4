import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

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
  expect(quote).toMatchObject({
    status: 'emitido',
    cliente_nome: cliente.nome,
    subtotal_centavos: 4500,
    total_descontos_centavos: 700,
    valor_total_centavos: 3800,
    itens: [{ ordem: 1, total_centavos: 4300 }],
  });
  const change = { observacoes: 'Entregar cedo', desconto_geral_centavos: 0 };
  expect((await owner('PATCH', `/orcamentos/${quote.id}`, change)).body).toMatchObject({
    ...change,
    validade: form.validade,
    valor_total_centavos: 4300,
  });

  const items = [{ ...item, produto_id: null, quantidade: 1, total_centavos: 4300, valor_unitario_centavos: 4300 }];
  const pagamentos = [{ metodo: 'pix', valor_centavos: 4300, troco_centavos: 0 }];
  const sale = { total: 43, orcamento_id: quote.id, items, pagamentos };
  const { venda } = (await owner('POST', '/vendas', sale)).body;
  await owner('PATCH', `/orcamentos/${quote.id}/status`, { status: 'finalizado', sem_converter: true });
  expect((await owner('GET', `/orcamentos/${quote.id}`)).body).toMatchObject({
    status: 'finalizado',
    venda_id: venda.id,
    numero_venda: venda.numero_venda,
  });
  expect((await owner('PATCH', `/orcamentos/${quote.id}`, change)).status).toBe(409);

  const open = (await owner('GET', '/orcamentos?status=emitido,entregue&limit=1')).body;
  expect(open).toMatchObject({ data: [{ status: 'emitido' }], pagination: { page: 1, limit: 1, total: 2, pages: 2 } });
  await app.close();
});
