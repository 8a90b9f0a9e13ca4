/*
 * Checks through the API that notices are read and cleared per user, and that an overdue sale
 * becomes news again when another installment falls late. Notices are recognised by a customer's
 * name in the demo data. The second test moves the clock and leaves the records as they are.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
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

  // The owner's clearing left the manager's view alone. The same notice now goes through the route
  // that marks several at once.
  expect((await overdueSale(manager)).lido).toBe(false);
  await manager('PATCH', '/avisos/lidos', { ids: [id] });
  expect((await overdueSale(manager)).lido).toBe(true);
  await app.close();
});

test('each installment that becomes late is news, and the days count from its due date', async () => {
  const app = createDemoServer();
  // Noon in São Paulo, so that adding whole days lands on the date meant.
  const start = Date.parse(`${todaySaoPaulo()}T12:00-03:00`);
  onTestFinished(() => {
    vi.useRealTimers();
    return app.close();
  });
  /** The first of three installments is ten days late, the second due in twenty; the market gives three days of grace. */
  const overdueAfter = async (days: number) => {
    // Only Date is faked, so that real timers go on running while the server answers.
    vi.useFakeTimers({ toFake: ['Date'], now: start + days * 86_400_000 });
    const owner = await logIn(app, 'demo');
    const notices = (await owner('GET', '/avisos')).body;
    return { owner, aviso: notices.find(({ descricao }: { descricao: string }) => descricao.includes('Eduardo')) };
  };

  const { owner, aviso } = await overdueAfter(0);
  expect(aviso.descricao).toMatch(/vencida há 10 dia/);
  await owner('PATCH', `/avisos/${aviso.id}/lido`);
  // The second installment is due on day 20. With three days of grace it isn't late on day 23, so
  // the notice keeps its id and stays read; on day 24 it comes back unread.
  expect((await overdueAfter(23)).aviso).toMatchObject({ id: aviso.id, lido: true, nivel: 'alerta' });
  const second = (await overdueAfter(24)).aviso;
  expect(second).toMatchObject({ lido: false, nivel: 'critico' });
  // Still counted from the first installment: 10 days late at the start and 24 more.
  expect(second.descricao).toMatch(/vencida há 34 dia/);
});
