import { expect, onTestFinished, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

test('a station is created once, and its code is no key that the printers have already', async () => {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo', bar);

  const { id } = (await owner('POST', '/estacoes-preparo', { nome: 'Forno' })).body;
  expect((await owner('POST', '/estacoes-preparo', { nome: 'forno' })).body.erro).toBe('NOME_EM_USO');
  await owner('PATCH', `/estacoes-preparo/${id}`, { nome: 'Pizzas' });

  const codes = [];
  for (const nome of ['Espetos', 'Forno', 'Delivery', 'Balcão', 'Meta']) {
    codes.push((await owner('POST', '/estacoes-preparo', { nome })).body.codigo);
  }
  expect(codes).toEqual(['espetos', 'forno_2', 'delivery_2', 'balcao_2', 'meta_2']);
});
