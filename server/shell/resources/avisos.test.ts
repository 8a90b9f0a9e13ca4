import { expect, test } from 'vitest';
import { logIn } from '../../../testing/server-session.ts';
import { createServer } from '../../server.ts';

test('each user reads and clears the notices of the company for themselves', async () => {
  const app = createServer({ dataFolder: null });
  const owner = await logIn(app, 'demo');
  const manager = await logIn(app, 'gerente');
  const overdueSale = async (user: typeof owner) =>
    (await user('GET', '/avisos')).body.find(({ tipo }: { tipo: string }) => tipo === 'venda_vencida');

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
