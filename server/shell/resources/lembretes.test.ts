/*
 * Follows reminders from the endpoint that writes them to the notices they raise, first for one
 * due today, then for repeating ones on a faked clock. The second test is a chain: its later
 * checks rest on what earlier steps wrote, moved or marked as read.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

test('a reminder raises its notice on its days, as long as it asks for one', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const noticed = async () => {
    const { body } = await owner('GET', '/avisos');
    return body.filter(({ descricao }: { descricao: string }) => descricao === 'Pagar o gás').length;
  };

  // Starts today and doesn't repeat, so it is due on whichever day the test runs.
  const reminder = { nome: 'Pagar o gás', todo_dia: false, data_inicio: todaySaoPaulo(), repeticao: 'nunca' };
  const { id } = (await owner('POST', '/lembretes', { ...reminder, descricao: 'Boleto na gaveta' })).body;
  expect(await noticed()).toBe(1);

  // The description isn't sent again, so the update sets it to null instead of keeping the old
  // one.
  const { body: changed } = await owner('PUT', `/lembretes/${id}`, { ...reminder, notificar_sistema: false });
  expect(changed).toMatchObject({ id, descricao: null, notificar_sistema: false });
  expect(await noticed()).toBe(0);
  await app.close();
});

test('a reminder that nobody has read stays for six more days, unless it comes again or was changed since', async () => {
  const app = createDemoServer();
  // Sets the clock to a moment in São Paulo time; each further call moves it.
  const at = (time: string) => vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${time}:00-03:00`) });
  at('2027-03-05T10:00');
  onTestFinished(() => {
    vi.useRealTimers();
    return app.close();
  });
  const [owner, manager] = [await logIn(app, 'demo'), await logIn(app, 'gerente')];
  const noticed = async (user = owner) =>
    (await user('GET', '/avisos')).body.filter(({ tipo }: { tipo: string }) => tipo === 'lembrete');
  const named = async (user = owner) => (await noticed(user)).map(({ descricao }: { descricao: string }) => descricao);
  // Keeps to the two reminders written here, whatever else the demo data raises.
  const ours = async (user = owner) => (await named(user)).filter((text: string) => /luz|caixa/.test(text));

  // 5 March 2027 is a Friday. The weekly reminder last fell on Sunday, 28 February, before it was
  // written, so it raises nothing yet; the daily one is due today.
  const sunday = { nome: 'Pagar a luz', data_inicio: '2027-02-28', repeticao: 'semanal' };
  const { id } = (await owner('POST', '/lembretes', sunday)).body;
  await owner('POST', '/lembretes', { nome: 'Conferir o caixa', data_inicio: '2027-02-28', repeticao: 'diario' });
  expect(await ours(), 'the Sunday before it was written').toEqual(['Conferir o caixa']);

  at('2027-03-08T08:00');
  // Now it is Monday. The weekly reminder fell on 7 March and is still unread, so it shows with
  // that date. The daily one has come again today and shows without one.
  expect(await ours()).toEqual(['Pagar a luz (07/03)', 'Conferir o caixa']);
  const [old] = (await noticed()).filter(({ descricao }: { descricao: string }) => descricao.includes('luz'));
  await owner('PATCH', `/avisos/${old.id}/lido`);
  expect(await ours()).toEqual(['Conferir o caixa']);
  expect(await ours(manager)).toEqual(['Pagar a luz (07/03)', 'Conferir o caixa']);

  // Moved on Monday to a series that begins on Saturday the 6th. That day lies before the change,
  // so it raises nothing, even for the manager, who hadn't read the earlier notice.
  await owner('PUT', `/lembretes/${id}`, { ...sunday, data_inicio: '2027-03-06' });
  expect(await ours(manager), 'the Saturday before it was moved').toEqual(['Conferir o caixa']);
});
