import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

test('a service order is found by its plate and changed field by field', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const [cliente] = (await owner('GET', '/clientes')).body;
  const item = { tipo: 'servico', descricao: 'Revisão', desconto_tipo: 'valor' };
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
  expect(await found('search=abc&page=1&limit=30')).toMatchObject({ data: [order], pagination: { total: 1 } });
  expect(await found('limit=1')).toMatchObject({ pagination: { total: 2, totalPages: 2 } });
  expect((await found('orcamento_id=nenhum')).data).toEqual([]);

  await owner('PATCH', `/ordens-servico/${order.id}`, { venda_id: 'venda' });
  expect((await owner('GET', `/ordens-servico/${order.id}`)).body).toMatchObject({
    venda_id: 'venda',
    itens: order.itens,
    valor_total_centavos: 8100,
  });
  await app.close();
});
