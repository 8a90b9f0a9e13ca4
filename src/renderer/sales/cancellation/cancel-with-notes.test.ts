import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { queryClient } from '../../data/query-client.ts';
import { cancelWithNotes } from './cancel-with-notes.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers().restoreAllMocks());

function cancel(answer: (path: string) => Promise<unknown>) {
  const post = vi.spyOn(apiClient, 'post').mockImplementation(answer);
  const onNoteCancelled = vi.fn();
  const consent = { motivo: 'O cliente desistiu.', senha: 'segredo' };
  const steps = { kinds: ['nfce', 'nfe', 'nfse'], onProgress: () => {}, onNoteCancelled } as const;
  const failure = cancelWithNotes({ vendaId: '7', ...consent, ...steps }).catch(({ message }) => message);
  return { failure, onNoteCancelled, paths: () => post.mock.calls.map(([path]) => path) };
}

test('a refused note stops the cancellation before the sale is touched', async () => {
  const { failure, paths, onNoteCancelled } = cancel(async (path) => {
    if (path.includes('/nfe/')) throw new Error('Prazo vencido');
    return { data: {} };
  });
  await vi.runAllTimersAsync();
  expect(await failure).toBe('Prazo vencido');
  expect(paths()).toEqual(['/vendas/validar-senha-proprietario', '/fiscal/nfce/cancelar', '/fiscal/nfe/cancelar']);
  expect(onNoteCancelled.mock.calls).toEqual([['7', 'nfce']]);
});

test('a sale that answers too late fails, and its answer still renews the screens', async () => {
  const refreshed = vi.spyOn(queryClient, 'invalidateQueries');
  const { failure } = cancel(
    (path) => new Promise((answer) => setTimeout(answer, path === '/vendas/7/cancelar' ? 40_000 : 0, { data: {} })),
  );
  await vi.advanceTimersByTimeAsync(35_000);
  expect(await failure).toBe('Tempo limite excedido ao cancelar venda no sistema');
  expect(refreshed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(refreshed).toHaveBeenCalled();
});
