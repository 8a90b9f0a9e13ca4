import { expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { setSearchText } from './search-box.ts';
import { enterText } from './search-entries.ts';

test('a shop that sells nothing yet is told so when it asks for everything', async () => {
  const told = vi.spyOn(toast, 'recurringError').mockReturnValue(1);
  const counter = { ringUp: vi.fn(), askWeight: vi.fn() };
  const product = { id: 'cafe', nome: 'Café', preco: 5 };

  answerCalls([product]);
  enterText(counter);
  await settled();
  answerCalls([]);
  enterText(counter);
  setSearchText('ca');
  await settled();
  expect(told).not.toHaveBeenCalled();

  setSearchText('');
  enterText(counter);
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith('Produto não encontrado', 'Nenhum produto cadastrado.'));
});

const settled = () => vi.waitFor(() => expect(queryClient.isFetching()).toBe(0));
