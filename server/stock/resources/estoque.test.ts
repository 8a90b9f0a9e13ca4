import { expect, onTestFinished, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

async function marketWith(product: object) {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo');
  const { id } = (await owner('POST', '/produtos', { nome: 'Quindim', custo: 2, preco: 5, ...product })).body;
  return { app, owner, id };
}

test('the valuation counts only stock above 0, and is for the owner', async () => {
  const { app, owner, id } = await marketWith({ estoque: -4 });
  const before = (await owner('GET', '/patrimonio')).body.kpis;
  await owner('POST', '/estoque/movimentos', { productId: id, type: 'entrada', quantity: 6.5, reason: 'Compra' });
  const after = (await owner('GET', '/patrimonio')).body.kpis;
  expect(after.patrimonio_total - before.patrimonio_total).toBeCloseTo(5);
  expect(after.simulacao_venda - before.simulacao_venda).toBeCloseTo(12.5);

  const manager = await logIn(app, 'gerente');
  for (const path of ['/patrimonio', '/patrimonio/bens']) expect((await manager('GET', path)).status).toBe(403);
});

test("a product's history adds up to its stock, and tells what a loss cost", async () => {
  const { owner, id } = await marketWith({ estoque: 8 });
  await owner('POST', '/estoque/movimentos', { productId: id, type: 'prejuizo', quantity: 3, reason: 'Caiu' });
  const history = async (productId: string) => (await owner('GET', `/estoque/movimentos/${productId}`)).body;
  expect((await history(id))[0]).toMatchObject({ custo_unitario_centavos: 200, valor_unitario_centavos: 500 });

  for (const product of (await owner('GET', '/produtos?perPage=500')).body.data) {
    const changes = (await history(product.id)).map((move: { tipo: string; quantidade: number }) =>
      move.tipo === 'entrada' ? move.quantidade : -move.quantidade,
    );
    const total = changes.reduce((sum: number, change: number) => sum + change, 0);
    expect(total, product.nome).toBeCloseTo(product.estoque);
  }
});

test('who may not see costs gets none in the history', async () => {
  const { app, owner, id } = await marketWith({});
  const entry = { productId: id, type: 'entrada', quantity: 1, reason: 'Compra', custo_unitario: 2.1 };
  await owner('POST', '/estoque/movimentos', entry);
  const cashier = await logIn(app, 'caixa');
  expect((await owner('GET', `/estoque/movimentos/${id}`)).body).toMatchObject([{ custo_unitario_centavos: 210 }]);
  expect((await cashier('GET', `/estoque/movimentos/${id}`)).body).toMatchObject([{ custo_unitario_centavos: null }]);
});

test('what was paid last is what a product costs, and its margin stays with its price', async () => {
  const { owner, id } = await marketWith({ custo: 0.0833, margem: 60 });
  for (const [custo_unitario, data_compra, custo] of [
    [0.08, '2026-03-10', 0.0833],
    [6.5, '2026-03-10', 6.5],
    [0.01, '2026-03-12', 6.5],
    [5, '2026-03-09', 6.5],
    [520, '2026-03-10', 520],
    [5.2, '2026-03-10', 5.2],
  ]) {
    const purchase = { type: 'entrada', quantity: 1, reason: 'Compra', custo_unitario, data_compra };
    await owner('POST', '/estoque/movimentos', { productId: id, ...purchase });
    expect((await owner('GET', `/produtos/${id}`)).body).toMatchObject({ custo, margem: 60 });
  }
});

test('a promotion ends after it begins, and never charges more than the normal price', async () => {
  const { owner, id } = await marketWith({});
  const promotion = { preco_promocional: 4, data_inicio: '2020-05-02' };
  expect((await owner('POST', `/produtos/${id}/promocao`, { ...promotion, data_fim: '2020-05-01' })).status).toBe(400);
  await owner('POST', `/produtos/${id}/promocao`, promotion);
  expect((await owner('GET', `/produtos/${id}`)).body).toMatchObject({ promocao: true, preco_final: 4 });
  expect((await owner('PATCH', `/produtos/${id}`, { preco: 3 })).body).toMatchObject({
    promocao: false,
    preco_final: 3,
  });

  // Taken for the current one, it would be given a new price and stay over.
  expect((await owner('GET', `/produtos/${id}/promocao`)).status).toBe(200);
  await owner('POST', `/produtos/${id}/promocao`, { ...promotion, data_fim: '2020-05-31' });
  expect((await owner('GET', `/produtos/${id}/promocao`)).status).toBe(404);
});
