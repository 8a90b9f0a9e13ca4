import { type AxiosAdapter, AxiosError } from 'axios';
import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../../testing/server-answers.ts';
import { apiClient } from '../../../data/api-client.ts';
import { createRetryIds } from '../../../shell/form/retry-ids.ts';
import { allocateAmount, allocateMixed, amountStanding, proposedDueDate } from './allocation.ts';
import { payAllocations } from './pay-allocation.ts';

afterEach(() => vi.unstubAllGlobals());

const entries = [
  { saleId: 'undated', valorCentavos: 1000, prazoPagamento: null },
  { saleId: 'later', pagamentoId: 'p2', valorCentavos: 8000, prazoPagamento: '2024-05-10' },
  { saleId: 'oldest', valorCentavos: 5000, prazoPagamento: '2024-05-05' },
  { saleId: 'same-day', valorCentavos: 2000, prazoPagamento: '2024-05-10' },
];

test.each([
  ['the oldest comes first', 10_000, '2024-07-01', ['oldest 5000', 'later p2 5000 2024-07-01']],
  ['an entry paid to the centavo gets no date', 5000, '2024-07-01', ['oldest 5000']],
  ['equal dates keep their order', 13_500, '2024-07-01', ['oldest 5000', 'later p2 8000', 'same-day 500 2024-07-01']],
  ['3 centavos more are not sent', 16_003, '', ['oldest 5000', 'later p2 8000', 'same-day 2000', 'undated 1000']],
  ['3 centavos less need no date', 15_997, '', ['oldest 5000', 'later p2 8000', 'same-day 2000', 'undated 997']],
])('one method: %s', (_, amount, dueDate, expected) => {
  const lines = allocateAmount(entries, amount, dueDate).map(({ id, pagamentoId, valorCentavos, prazoPagamento }) =>
    [id, pagamentoId, valorCentavos, prazoPagamento].filter((part) => part !== undefined).join(' '),
  );
  expect(lines).toEqual(expected);
});

test.each([
  ['the day agreed for what stays open, without usual days', 7000, 0, '2024-05-10'],
  ['the end of the usual days, where that is later', 7000, 30, '2024-05-31'],
  ['in 30 days without usual ones, where the agreed day has passed', 1000, 0, '2024-05-31'],
  ['none, where nothing tells one', 1000, null, ''],
])('a new due date is %s', (_, amount, usualDays, expected) => {
  const overdue = { saleId: 'overdue', valorCentavos: 1500, prazoPagamento: '2024-04-20' };
  expect(proposedDueDate([...entries, overdue], amount, usualDays, '2024-05-01')).toBe(expected);
});

test.each([
  [994, 'under'],
  [995, 'whole'],
  [1005, 'whole'],
  [1006, 'over'],
])('%i centavos for a debt of 1000 are %s', (amount, standing) => {
  expect(amountStanding(amount, 1000)).toBe(standing);
});

test('the entries of a mixed payment together report what was typed, once', () => {
  const paid = allocateMixed(entries, [
    ['dinheiro', 3050],
    ['cartao_debito', 0],
    ['pix', 12_950],
  ]);
  expect(paid.map(({ id, valorCentavos, paymentAmounts }) => [id, valorCentavos, paymentAmounts])).toEqual([
    ['undated', 1000, { dinheiro: '10.00' }],
    ['later', 8000, { dinheiro: '20.50', pix: '59.50' }],
    ['oldest', 5000, { pix: '50.00' }],
    ['same-day', 2000, { pix: '20.00' }],
  ]);
});

function answerInTurn(answers: unknown[]): unknown[] {
  const sent = answerCalls({});
  const { adapter } = apiClient.defaults;
  apiClient.defaults.adapter = async (config) => {
    const answer = answers.shift();
    const taken = await (adapter as AxiosAdapter)(config);
    if (answer instanceof Error) throw answer;
    return taken;
  };
  return sent;
}

const byPix = (...ids: string[]) => ({
  entries: ids.map((id) => ({ id, valorCentavos: 5000 })),
  metodo: 'pix',
  recebidoCentavos: null,
});
const lost = () => new AxiosError('Network Error', AxiosError.ERR_NETWORK);
const idsOf = (sent: unknown[]) => (sent as [string, { offline_id: string }][]).map(([, body]) => body.offline_id);

test('after a lost answer, the payment of an equal debt is another payment', async () => {
  const sent = answerCalls(lost());
  const retryIds = createRetryIds();
  for (const id of ['v1', 'v2', 'v1']) {
    const payment = payAllocations(byPix(id), retryIds.forTry('Ana'));
    await expect(payment).rejects.toThrow();
  }
  const [first, other, again] = idsOf(sent);
  expect(other).not.toBe(first);
  expect(again).toBe(first);
});

test('a round that ends without an answer is sent again whole, each payment under its id', async () => {
  const retryIds = createRetryIds();
  const round = () => payAllocations(byPix('v1', 'v2', 'v3'), retryIds.forTry('Ana'));
  const sent = answerInTurn([{}, new Error('Recusado'), lost(), {}, {}, {}]);

  await expect(round()).rejects.toThrow();
  expect((await round()).paid).toHaveLength(3);
  const ids = idsOf(sent);
  expect(ids.slice(3)).toEqual(ids.slice(0, 3));
});

test('what was handed over for a refused payment goes back with the change', async () => {
  answerInTurn([{}, new Error('Recusado'), {}]);
  const cash = { ...byPix('v1', 'v2', 'v3'), metodo: 'dinheiro', recebidoCentavos: 20_000 };
  expect((await payAllocations(cash, createRetryIds().forTry('Ana'))).trocoCentavos).toBe(10_000);
});
