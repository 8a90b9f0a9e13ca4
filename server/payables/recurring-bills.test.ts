/*
 * Checks how recurring rules turn into payable bills, first through the pure day calculation and
 * then through a demo server's routes. Each server test stores rules by request, moves a faked
 * clock and reads the bill list again, because reading that list is what makes new bills and ages
 * old ones. The steps within a test share one company's records, so each expectation builds on the
 * bills left by the steps before it.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDemoServer } from '../../testing/demo-server.ts';
import { logIn } from '../../testing/server-session.ts';
import { bar } from '../demo/empresas.ts';
import { occurrences } from './recurring-bills.ts';

/**
 * The base case that the table below varies. Its start falls on the 15th while its bills fall on
 * the 31st, so start day and bill day can't be mistaken for each other.
 */
const rule = { frequencia: 'mensal', dia: 31, dias_semana: null, primeira_data: '2026-01-15', fim_data: null } as const;

// The weekly case lists Wednesday before Monday to show that the result follows the calendar: from
// Thursday 15 January it gives Monday 19, Wednesday 21 and Monday 26, the end day included. The
// yearly case takes month and day from the start and ignores `dia`, and 29 February becomes the
// 28th in 2026.
test.each([
  ['the 31st of shorter months', rule, ['2026-01-31', '2026-02-28', '2026-03-31']],
  ['nothing before the start', { ...rule, dia: 10 }, ['2026-02-10', '2026-03-10']],
  ['nothing after the end', { ...rule, fim_data: '2026-02-28' }, ['2026-01-31', '2026-02-28']],
  [
    'the chosen weekdays',
    { ...rule, frequencia: 'semanal', dias_semana: [3, 1], fim_data: '2026-01-26' },
    ['2026-01-19', '2026-01-21', '2026-01-26'],
  ],
  ['the day of the start each year', { ...rule, frequencia: 'anual', primeira_data: '2024-02-29' }, ['2026-02-28']],
] as const)('a rule yields %s', (_, given, expected) => {
  expect(occurrences(given as never, '2026-01-01', '2026-03-31')).toEqual(expected);
});

let app: FastifyInstance;
// Noon in São Paulo on 10 March 2027. Faking `Date` alone leaves real timers running, so the
// server's asynchronous work still finishes.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2027-03-10T15:00:00Z'), toFake: ['Date'] });
  app = createDemoServer();
});
afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

test('bills come by themselves, once, and age until they are paid', async () => {
  let owner = await logIn(app, 'demo', bar);
  const bills = async () =>
    (await owner('GET', '/contas-pagar')).body.map(
      ({ descricao, vencimento, status }: Record<string, string>) => `${descricao} ${vencimento} ${status}`,
    );
  const links = { categoria_id: null, fornecedor_id: null, colaborador_id: null, observacoes: null };
  const shared = { ...links, valor: 100, tipo_conta: 'operacional' };
  await owner('POST', '/contas-pagar/recorrente', {
    ...{ ...shared, descricao: 'Aluguel', frequencia: 'mensal', dia: '20', dias_semana: null },
    ...{ primeira_data: '2027-03-10', fim_data: null },
  });
  // 02:00 UTC on the 13th is still 23:00 on the 12th in São Paulo, so the bill is kept under the
  // 12th, two days ahead.
  await owner('POST', '/contas-pagar', { ...shared, descricao: 'Gás', vencimento: '2027-03-13T02:00:00Z' });
  expect(await bills()).toEqual(['Gás 2027-03-12 vencendo', 'Aluguel 2027-03-20 pendente']);

  // The list is sorted by due day, so the rent of the 20th comes second.
  const [, rent] = (await owner('GET', '/contas-pagar')).body;
  // The rule has already noted March as done in `gerada_ate`, so the next reading doesn't make the
  // deleted bill again.
  await owner('DELETE', `/contas-pagar/${rent.id}`);
  expect(await bills()).toEqual(['Gás 2027-03-12 vencendo']);

  // Three days after the 28th is 31 March, still the same month, so no April bill comes yet. One
  // day later the look ahead reaches 1 April and the whole of April is made.
  vi.setSystemTime(new Date('2027-03-28T15:00:00Z'));
  owner = await logIn(app, 'demo', bar);
  expect(await bills()).toEqual(['Gás 2027-03-12 vencida']);
  vi.setSystemTime(new Date('2027-03-29T15:00:00Z'));
  expect(await bills()).toEqual(['Gás 2027-03-12 vencida', 'Aluguel 2027-04-20 pendente']);
  const [rule] = (await owner('GET', '/contas-pagar/recorrente')).body;
  // April's bill exists by now and the rule is done up to 30 April. The new day therefore neither
  // moves the bill of the 20th nor adds one on the 25th.
  await owner('PUT', `/contas-pagar/recorrente/${rule.id}`, { ...rule, dia: '25' });

  vi.setSystemTime(new Date('2027-04-01T15:00:00Z'));
  owner = await logIn(app, 'demo', bar);
  expect(await bills()).toEqual(['Gás 2027-03-12 vencida', 'Aluguel 2027-04-20 pendente']);

  const [gas] = (await owner('GET', '/contas-pagar')).body;
  await owner('PATCH', `/contas-pagar/${gas.id}/status`, { status: 'pago' });
  // The range is the single day on which the bill is paid, so the payment counts there although
  // the bill was due in March. Taking the payment back must remove it again.
  const analysis = '/dashboard/analise-operacional?startDate=2027-04-01&endDate=2027-04-01';
  expect((await owner('GET', analysis)).body.contasPagas).toMatchObject({ count: 1, totalDespesas: 100 });
  await owner('PATCH', `/contas-pagar/${gas.id}/status`, { status: 'vencida' });
  expect((await owner('GET', analysis)).body.contasPagas.count).toBe(0);
});

test('a rule that hasn’t begun can be moved to an earlier day', async () => {
  const owner = await logIn(app, 'demo', bar);
  const bills = async () =>
    (await owner('GET', '/contas-pagar')).body.map((bill: { vencimento: string }) => bill.vencimento);
  const tax = { descricao: 'IPTU', valor: 100, tipo_conta: 'operacional', frequencia: 'anual', dia: '1' };
  // A yearly rule that starts in November has no day up to 31 March. It keeps an empty
  // `gerada_ate`, which is what lets its start move to an earlier day.
  const { id } = (await owner('POST', '/contas-pagar/recorrente', { ...tax, primeira_data: '2027-11-20' })).body;
  expect(await bills()).toEqual([]);
  const endless = { ...tax, primeira_data: '2027-03-20' };
  const path = `/contas-pagar/recorrente/${id}`;
  // An end one day before the start leaves no day at all, and this too must not mark the rule as
  // begun.
  await owner('PUT', path, { ...endless, fim_data: '2027-03-19' });
  expect(await bills()).toEqual([]);
  await owner('PUT', path, endless);
  expect(await bills()).toEqual(['2027-03-20']);
  // The bill of the 20th has set `gerada_ate` to 31 March, so moving the start back to the 15th
  // adds nothing.
  await owner('PUT', path, { ...tax, primeira_data: '2027-03-15' });
  expect(await bills()).toEqual(['2027-03-20']);
});

test('a rule goes on where it ended when it is prolonged, and its first bill follows a corrected day', async () => {
  // On the 29th the bills are made up to 30 April, so here the rule's own end is what holds them
  // back.
  vi.setSystemTime(new Date('2027-03-29T15:00:00Z'));
  const owner = await logIn(app, 'demo', bar);
  const bills = async () =>
    (await owner('GET', '/contas-pagar')).body.map((bill: { vencimento: string }) => bill.vencimento);
  const rent = { descricao: 'Aluguel', valor: 100, tipo_conta: 'operacional', frequencia: 'mensal' };
  const ending = { ...rent, dia: '30', primeira_data: '2027-03-29', fim_data: '2027-03-31' };
  // The 1st lies before the start on 29 March, and the end on the 31st rules out April, so there
  // is no bill and the day can still be corrected to the 30th.
  const { id } = (await owner('POST', '/contas-pagar/recorrente', { ...ending, dia: '1' })).body;
  const path = `/contas-pagar/recorrente/${id}`;
  expect(await bills()).toEqual([]);
  await owner('PUT', path, ending);
  expect(await bills()).toEqual(['2027-03-30']);
  await owner('PUT', path, { ...ending, fim_data: '2027-04-30' });
  expect(await bills()).toEqual(['2027-03-30', '2027-04-30']);

  vi.setSystemTime(new Date('2027-08-02T15:00:00Z'));
  const later = await logIn(app, 'demo', bar);
  // The rule had been made up to 30 April. Prolonging it in August lifts that mark to 31 July, so
  // just 30 August is added to the two earlier bills; otherwise May, June and July would come as
  // well and the list would hold six.
  await later('PUT', path, { ...ending, fim_data: null });
  expect((await later('GET', '/contas-pagar')).body).toHaveLength(3);
});
