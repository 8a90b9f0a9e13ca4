import { beforeEach, expect, test, vi } from 'vitest';
import { carregarCredito } from '../../customers/clientes.ts';
import { toast } from '../../shell/ui/toast.ts';
import { loadChangeAsCredit } from './change-credit.ts';

vi.mock('../../customers/clientes.ts', () => ({ carregarCredito: vi.fn(), clientesKey: ['clientes'] }));
vi.mock('../../shell/ui/toast.ts', () => ({ toast: { error: vi.fn(), lastingError: vi.fn() } }));

const load = vi.mocked(carregarCredito);

beforeEach(() => vi.resetAllMocks());

test.each<[string, unknown, string | undefined, string | undefined]>([
  ['a lost answer', new Error('Sem resposta'), undefined, 'Crédito do troco sem resposta'],
  ['a refusal', { response: { status: 422, data: {} } }, 'O crédito não foi adicionado', undefined],
])('change as credit, after %s, is sent again by hand alone', async (_, failure, refused, doubtful) => {
  load.mockRejectedValueOnce(failure);
  await loadChangeAsCredit(450, { id: 'ana', nome: 'Ana' });

  expect(load).toHaveBeenCalledTimes(1);
  expect(vi.mocked(toast.error).mock.lastCall?.[0]).toBe(refused);
  expect(vi.mocked(toast.lastingError).mock.lastCall?.[1]).toBe(doubtful);

  vi.mocked(toast.lastingError).mock.lastCall?.[3]?.run();
  expect(new Set(load.mock.calls.map(([, credit]) => JSON.stringify(credit))).size).toBe(1);
});
