import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { gerente } from '../demo/colaboradores.ts';

/** A business whose newest seller has sold one basket for 150 reais. */
async function withSeller(terms: object) {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const form = { nome: 'Davi Rocha', email: 'davi@exemplo.com.br', comissiona_produtos: true, ...terms };
  const { id } = (await owner('POST', '/colaboradores', form)).body;
  const amount = { valor_unitario: 150, total: 150, valor_unitario_centavos: 15_000, total_centavos: 15_000 };
  const item = { ...amount, produto_id: null, tipo: 'produto', descricao: 'Cesta', quantidade: 1, componentes: null };
  const pagamentos = [{ metodo: 'dinheiro', valor_centavos: 15_000 }];
  await owner('POST', '/vendas', { total: 150, responsavel_venda_id: id, items: [item], pagamentos });

  const read = async (path: string) => (await owner('GET', path)).body;
  const toPay = async () =>
    (await read('/colaboradores/comissoes-a-pagar')).find(
      (row: { colaborador_id: string }) => row.colaborador_id === id,
    );
  return { app, owner, id, path: `/colaboradores/${id}`, read, toPay };
}

test('a sale earns commission until that is paid, and again when the payment is cancelled', async () => {
  const { app, owner, id, path, read, toPay } = await withSeller({ comissao: 2 });
  expect(await read(`${path}/resumo-vendas`)).toEqual({ total: 150, count: 1 });
  expect((await read(`/dashboard/overview?responsavel_venda_id=${id}`)).dailySales).toEqual({ total: 150, count: 1 });

  const vale = (await owner('POST', '/colaboradores/vales', { colaborador_id: id, valor: 1.2 })).body;
  expect(vale).toMatchObject({ valor_centavos: 120, status: 'ativo', colaborador_nome: 'Davi Rocha' });
  const balance = { total_comissao_bruta_centavos: 300, total_vales_centavos: 120, total_comissao_reais: 1.8 };
  expect(await toPay()).toMatchObject(balance);

  const [line] = await read(`${path}/produtos-venda`);
  expect(line).toMatchObject({ nome: 'Cesta', percentual: 2, valor: 3, pagamento: 'Dinheiro' });
  const payment = { colaborador_id: id, venda_id: line.venda_id, itens_venda_id: line.id, tipo_item: 'produto' };
  const { pagamento_id } = (
    await owner('POST', '/colaboradores/registrar-pagamento-comissao', { ...payment, valor_pago: 1.8 })
  ).body;
  await owner('POST', `${path}/vales/aplicar-desconto`, { valor_centavos: 120, vale_ids: [vale.id], pagamento_id });
  expect(await toPay()).toBeUndefined();
  expect(await read('/colaboradores/comissoes-pagas')).toMatchObject([{ comissao_id: pagamento_id, total_pago: 1.8 }]);
  expect(await read(`${path}/detalhes-pagamentos?comissao_id=${pagamento_id}`)).toMatchObject([
    { tipo_item: 'produto', item_nome: 'Cesta', valor_pago: 1.8 },
    { tipo_item: 'vale', valor_pago: 1.2 },
  ]);

  await owner('PATCH', `${path}/cancelar-pagamentos`, { comissao_id: pagamento_id });
  expect(await toPay()).toMatchObject(balance);
  await app.close();
});

test('what was sold decides on the range', async () => {
  const { app, owner, path, read } = await withSeller({ modo_comissao: 'faixa' });
  for (const [valor_limite_centavos, percentual] of [
    [null, 10],
    [15_000, 4],
    [14_999, 2],
  ]) {
    await owner('POST', `${path}/faixas-comissao`, { valor_limite_centavos, percentual });
  }
  expect(await read(`${path}/total-comissoes`)).toEqual({ total_comissoes: 6 });
  await app.close();
});

test('staff see no one else’s commissions and change no one’s login', async () => {
  const app = createDemoServer();
  const cashier = await logIn(app, 'caixa');
  const answers = [
    await cashier('GET', `/colaboradores/${gerente}/total-comissoes`),
    await cashier('GET', '/colaboradores/vales'),
    await cashier('PATCH', `/colaboradores/${gerente}`, { senha: '1' }),
  ];
  expect(answers.map(({ status }) => status)).toEqual([403, 403, 403]);
  await app.close();
});
