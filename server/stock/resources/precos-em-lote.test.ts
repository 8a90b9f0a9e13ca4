import { expect, onTestFinished, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

test('margins follow many prices, and an undoing spares what changed since, however often it is asked', async () => {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo');
  const ids: string[] = [];
  for (const nome of ['Vela', 'Fósforo', 'Pilha']) {
    ids.push((await owner('POST', '/produtos', { nome, custo: 5, preco: 10 })).body.id);
  }
  const changeTo = (...prices: number[]) =>
    owner('POST', '/produtos/precos-em-lote', { itens: ids.map((id, at) => ({ id, preco_centavos: prices[at] })) });

  expect((await changeTo(1500, 0, 1500)).status).toBe(400);
  const { body } = await changeTo(1100, 1100, 1100);
  expect(body).toMatchObject({ alterados: 3, produtos: Array(3).fill({ preco: 11, margem: 120 }) });
  await owner('PATCH', `/produtos/${ids[1]}`, { preco: 12 });
  await owner('DELETE', `/produtos/${ids[2]}`);

  const undo = async () => (await owner('POST', `/produtos/precos-em-lote/${body.alteracao_id}/desfazer`, {})).body;
  const undone = await undo();
  expect(undone).toMatchObject({ restaurados: 1, produtos: [{ preco: 10, margem: 100 }, { preco: 12 }] });
  expect(undone.ignorados).toHaveLength(2);
  expect(await undo()).toEqual(undone);

  // Whoever chose the deleted one before still changes the others.
  expect((await changeTo(1300, 1300, 1300)).body).toMatchObject({ alterados: 2 });
});
