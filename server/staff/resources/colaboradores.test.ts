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
  const sell = () => owner('POST', '/vendas', { total: 150, responsavel_venda_id: id, items: [item], pagamentos });
  await sell();

  const read = async (path: string) => (await owner('GET', path)).body;
  const toPay = async () =>
    (await read('/colaboradores/comissoes-a-pagar')).find(
      (row: { colaborador_id: string }) => row.colaborador_id === id,
    );
  return { app, owner, id, path: `/colaboradores/${id}`, sell, read, toPay };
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
  const sold = { venda_id: line.venda_id, itens_venda_id: line.id, tipo_item: 'produto' };
  const payment = { colaborador_id: id, ...sold, valor_comissao: 3, valor_pago: 1.8 };
  const pay = () => owner('POST', '/colaboradores/registrar-pagamento-comissao', payment);
  const { pagamento_id } = (await pay()).body;
  expect((await pay()).status).toBe(409);
  await owner('POST', `${path}/vales/aplicar-desconto`, { valor_centavos: 120, vale_ids: [vale.id], pagamento_id });
  expect(await toPay()).toBeUndefined();
  const [newest] = await read('/colaboradores/comissoes-pagas');
  expect(newest).toMatchObject({ comissao_id: pagamento_id, total_pago: 1.8 });
  expect(await read(`${path}/detalhes-pagamentos?comissao_id=${pagamento_id}`)).toMatchObject([
    { tipo_item: 'produto', item_nome: 'Cesta', valor_pago: 3 },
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

test('a sale made while the revenue is being paid counts for the next payment', async () => {
  const terms = { modo_comissao: 'faturamento_total', comissao_faturamento_total_percentual: 1 };
  const { app, owner, id, path, sell, read } = await withSeller(terms);
  const revenue = () => read(`${path}/comissao-faturamento-total`);
  const { faturamento_total_centavos, valor_comissao_centavos } = await revenue();
  await sell();
  await owner('POST', '/colaboradores/registrar-pagamento-comissao', {
    colaborador_id: id,
    tipo_item: 'faturamento_total',
    valor_original_venda: faturamento_total_centavos / 100,
    valor_comissao: valor_comissao_centavos / 100,
    valor_pago: valor_comissao_centavos / 100,
  });
  expect(await revenue()).toMatchObject({ faturamento_total_centavos: 15_000, valor_comissao_centavos: 150 });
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

test('colleagues can be chosen by everyone, and what they earn stays between them and the business', async () => {
  const app = createDemoServer();
  const listed = async (login: string) =>
    (await (await logIn(app, login))('GET', '/colaboradores')).body.find(({ id }: { id: string }) => id === gerente);
  expect(await listed('gerente')).toMatchObject({ cpf: '90010040323', salario: 3800 });
  const colleague = await listed('caixa');
  expect(colleague.nome).toBe('Rafael Nogueira');
  expect([colleague.cpf, colleague.salario, colleague.comissao]).toEqual([undefined, undefined, undefined]);
  await app.close();
});

test('a paid salary bill is the salary that the member receives', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const salaries = async () => {
    const { pendentes, recebidos } = (await (await logIn(app, 'gerente'))('GET', '/meus-recebimentos')).body;
    return { pending: pendentes.salarios, received: recebidos.salarios.length };
  };
  const before = await salaries();
  const { vencimento, valor } = before.pending[0];
  const salary = { tipo_conta: 'salario_colaborador', colaborador_id: gerente };
  const bill = (await owner('POST', '/contas-pagar', { descricao: 'Salário', valor, vencimento, ...salary })).body;
  expect(await salaries()).toEqual(before);
  await owner('PATCH', `/contas-pagar/${bill.id}/status`, { status: 'pago' });
  const after = await salaries();
  expect(after.received).toBe(before.received + 1);
  expect(after.pending).not.toContainEqual(expect.objectContaining({ vencimento }));
  await app.close();
});

test('a member sees the same amounts as the owner', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const { pendentes, recebidos } = (await (await logIn(app, 'gerente'))('GET', '/meus-recebimentos')).body;
  const sum = (rows: { valor: number }[]) => rows.reduce((total, { valor }) => total + Math.round(valor * 100), 0);
  const gross = sum(pendentes.comissoes_servicos) + sum(pendentes.comissoes_produtos);

  const rows: { colaborador_id: string }[] = (await owner('GET', '/colaboradores/comissoes-a-pagar')).body;
  expect(rows.find(({ colaborador_id }) => colaborador_id === gerente)).toMatchObject({
    total_comissao_bruta_centavos: gross,
    total_comissao_centavos: gross - sum(pendentes.vales),
  });
  for (const list of [...Object.values(pendentes), ...Object.values(recebidos)]) expect(list).not.toHaveLength(0);
  await app.close();
});

test('what was paid to a member keeps its name and its receipt after they have left', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const [paid] = (await owner('GET', '/colaboradores/comissoes-pagas')).body;
  const receipt = `/colaboradores/${paid.colaborador_id}/detalhes-pagamentos?comissao_id=${paid.id}`;
  const lines = (await owner('GET', receipt)).body;
  await owner('DELETE', `/colaboradores/${paid.colaborador_id}`);
  expect((await owner('GET', '/colaboradores/comissoes-pagas')).body).toContainEqual(paid);
  expect((await owner('GET', receipt)).body).toEqual(lines);
  await app.close();
});

test('an advance from the drawer leaves the open register, and comes back when it is deleted', async () => {
  const { app, owner, id, read } = await withSeller({});
  const takenOut = async () => (await read('/caixa/resumo')).totalSaidas;
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const form = { colaborador_id: id, valor: 30, usou_dinheiro_caixa: true };
  const vale = (await owner('POST', '/colaboradores/vales', form)).body;
  expect(await takenOut()).toBe(30);
  await owner('DELETE', `/colaboradores/vales/${vale.id}`);
  expect(await takenOut()).toBe(0);

  const counted = (await owner('POST', '/colaboradores/vales', form)).body;
  await owner('POST', '/caixa/fechamento', { valor: 70 });
  await owner('POST', '/caixa/abertura', { valor: 70 });
  await owner('DELETE', `/colaboradores/vales/${counted.id}`);
  expect(await read('/caixa/resumo')).toMatchObject({ totalSaidas: 0, totalEntradas: 30 });
  await app.close();
});

test('a sale’s fee comes off once, also when a line of it is left for later', async () => {
  const { app, owner, id, path, read, toPay } = await withSeller({ comissao: 10, repasse_taxa_pagamento: true });
  const line = (descricao: string) => {
    const amount = { valor_unitario: 50, total: 50, valor_unitario_centavos: 5000, total_centavos: 5000 };
    return { ...amount, produto_id: null, tipo: 'produto', descricao, quantidade: 1, componentes: null };
  };
  const items = [line('Vaso'), line('Terra')];
  const pagamentos = [{ metodo: 'cartao_credito', valor_centavos: 10_000 }];
  await owner('POST', '/vendas', { total: 100, responsavel_venda_id: id, items, pagamentos });
  expect(await toPay()).toMatchObject({ total_taxa_repasse_centavos: 319 });

  const [vaso] = await read(`${path}/produtos-venda`);
  const sold = { venda_id: vaso.venda_id, itens_venda_id: vaso.id, tipo_item: 'produto' };
  const payment = { colaborador_id: id, ...sold, valor_comissao: 5, valor_pago: 1.81 };
  const { pagamento_id } = (await owner('POST', '/colaboradores/registrar-pagamento-comissao', payment)).body;
  expect(await toPay()).toMatchObject({ total_comissao_bruta_centavos: 2000, total_taxa_repasse_centavos: 0 });
  await owner('PATCH', `${path}/cancelar-pagamentos`, { comissao_id: pagamento_id });
  expect(await toPay()).toMatchObject({ total_comissao_bruta_centavos: 2500, total_taxa_repasse_centavos: 319 });
  await app.close();
});
