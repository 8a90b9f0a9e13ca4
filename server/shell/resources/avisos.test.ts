import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

test('each user reads and clears the notices of the company for themselves', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const manager = await logIn(app, 'gerente');
  const overdueSale = async (user: typeof owner) =>
    (await user('GET', '/avisos')).body.find(({ descricao }: { descricao: string }) =>
      /Flávia.*vencida/.test(descricao),
    );

  const { id, lido } = await overdueSale(owner);
  expect(lido).toBe(false);
  await owner('PATCH', `/avisos/${id}/lido`);
  expect((await overdueSale(owner)).lido).toBe(true);
  await owner('DELETE', '/avisos/lidas');
  expect(await overdueSale(owner)).toBeUndefined();

  expect((await overdueSale(manager)).lido).toBe(false);
  await manager('PATCH', '/avisos/lidos', { ids: [id] });
  expect((await overdueSale(manager)).lido).toBe(true);
  await app.close();
});
