import { expect, test } from 'vitest';
import { nightEnd, saoPauloDay, todayAfterNight, todaySaoPaulo } from './days.ts';
import { latestStatusByPagamento } from './payment-status.ts';

test.each([
  ['2024-03-10T02:59:00Z', '2024-03-09'],
  ['2024-03-10 23:30:00', '2024-03-10'],
  [' 2024-03-10 ', '2024-03-10'],
  ['amanhã', todaySaoPaulo()],
])('%s falls on %s in São Paulo', (time, day) => {
  expect(saoPauloDay(time)).toBe(day);
});

test('a night belongs to the evening before, until 5:00', () => {
  const end = nightEnd('2024-03-10');
  expect(end.toISOString()).toBe('2024-03-10T08:00:00.000Z');
  expect(todayAfterNight(end)).toBe('2024-03-10');
  expect(todayAfterNight(new Date(end.getTime() - 1))).toBe('2024-03-09');
});

test('the latest status of a payment counts, whichever way its time is written', () => {
  const rows = [
    { pagamento_id: 5, status: 'aprovado', criado_em: '2024-03-10 12:00:00' },
    { pagamento_id: '5', status: 'pendente', criado_em: '2024-03-10T14:00:00.000Z' },
    { pagamento_id: '6', status: 'pendente', criado_em: '2024-03-10T14:00:00.000Z' },
    { pagamento_id: '6', status: 'estornado', criado_em: '2024-03-10T14:00:00.000Z' },
    { pagamento_id: null, status: 'perdido' },
  ];
  expect(Array.from(latestStatusByPagamento(rows), ([id, { status }]) => [id, status])).toEqual([
    ['5', 'aprovado'],
    ['6', 'estornado'],
  ]);
});
