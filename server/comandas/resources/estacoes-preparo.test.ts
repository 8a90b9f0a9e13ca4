import { expect, onTestFinished, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar, mercado } from '../../demo/empresas.ts';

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

test('a station that products name can be switched off, not deleted, and the last one can go', async () => {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const stations = async (send: typeof barOwner) => (await send('GET', '/estacoes-preparo')).body;
  const barOwner = await logIn(app, 'demo', bar);
  const [kitchen] = await stations(barOwner);
  expect((await barOwner('DELETE', `/estacoes-preparo/${kitchen.id}`)).body.erro).toBe('ESTACAO_EM_USO');
  expect((await barOwner('PATCH', `/estacoes-preparo/${kitchen.id}`, { ativo: false })).body.ativo).toBe(false);

  const marketOwner = await logIn(app, 'demo', mercado);
  for (const { id } of await stations(marketOwner)) await marketOwner('DELETE', `/estacoes-preparo/${id}`);
  expect(await stations(marketOwner)).toEqual([]);
});
