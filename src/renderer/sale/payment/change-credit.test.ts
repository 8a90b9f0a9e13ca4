import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { carregarCredito } from '../../customers/clientes.ts';
import { toast } from '../../shell/ui/toast.ts';
import { loadChangeAsCredit } from './change-credit.ts';

vi.mock('../../customers/clientes.ts', () => ({ carregarCredito: vi.fn(), clientesKey: ['clientes'] }));
vi.mock('../../shell/ui/toast.ts', () => ({ toast: { error: vi.fn(), lastingError: vi.fn() } }));

const load = vi.mocked(carregarCredito);
const lost = new Error('Sem resposta');
const refusal = { response: { status: 422, data: {} } };

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
});
afterEach(() => vi.useRealTimers());

test.each<[string, unknown[], number, string | undefined, string | undefined]>([
  ['an answer lost once', [lost], 2, undefined, undefined],
  ['no answer at all', [lost, lost, lost], 3, undefined, 'Crédito do troco sem resposta'],
  ['a refusal', [refusal], 1, 'O crédito não foi adicionado', undefined],
])('change as credit: %s', async (_, failures, tries, refused, doubtful) => {
  for (const failure of failures) load.mockRejectedValueOnce(failure);
  void loadChangeAsCredit(450, { id: 'ana', nome: 'Ana' });
  await vi.advanceTimersByTimeAsync(10_000);

  expect(load).toHaveBeenCalledTimes(tries);
  expect(new Set(load.mock.calls.map(([, credit]) => JSON.stringify(credit))).size).toBe(1);
  expect(vi.mocked(toast.error).mock.lastCall?.[0]).toBe(refused);
  expect(vi.mocked(toast.lastingError).mock.lastCall?.[1]).toBe(doubtful);
});
