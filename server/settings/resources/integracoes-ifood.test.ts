/*
 * Walks one company through the iFood link from start to end: refused before authorising, linked
 * without hours, open by its hours, paused, and cut off again. Each step builds on what the one
 * before it stored, so their order matters.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

const IFOOD = '/integracoes/ifood';

test('the store answers while it is linked, and is open by its hours and pauses', async () => {
  const app = createDemoServer();
  // Sunday, one in the morning in São Paulo. With Date alone replaced, real timers still run under
  // the server's asynchronous work.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-07T01:00:00-03:00') });
  onTestFinished(() => {
    vi.useRealTimers();
    return app.close();
  });
  const [owner, cashier] = [await logIn(app, 'demo'), await logIn(app, 'caixa')];
  const storeStatus = async () => (await owner('GET', `${IFOOD}/merchant/status`)).body;

  expect(await storeStatus()).toMatchObject({ erro: 'IFOOD_NAO_AUTORIZADO' });
  expect((await cashier('POST', `${IFOOD}/iniciar-autorizacao`, {})).status).toBe(403);
  await owner('POST', `${IFOOD}/iniciar-autorizacao`, {});
  await owner('POST', `${IFOOD}/finalizar-autorizacao`, { authorization_code: 'ABCD' });
  expect(await storeStatus()).toMatchObject([{ available: false }]);

  // 360 minutes from Saturday 20:00 end on Sunday at 02:00, so 01:00 falls in a shift that began
  // the day before.
  const saturdayNight = { dayOfWeek: 'SATURDAY', start: '20:00:00', duration: 360 };
  await owner('PUT', `${IFOOD}/merchant/business-hours`, [saturdayNight]);
  expect(await storeStatus()).toMatchObject([{ available: true }]);

  // In UTC: 00:30 to 01:30 in São Paulo, around the frozen time.
  const pause = { description: 'Sem gás', start: '2027-03-07T03:30:00Z', end: '2027-03-07T04:30:00Z' };
  await owner('POST', `${IFOOD}/merchant/interruptions`, pause);
  expect(await storeStatus()).toMatchObject([
    { available: false, validations: [{ message: { title: 'Loja em pausa: Sem gás' } }] },
  ]);

  await owner('DELETE', IFOOD);
  expect((await owner('POST', `${IFOOD}/sincronizar`)).body).toMatchObject({ erro: 'IFOOD_NAO_AUTORIZADO' });
});
