import { expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { whenCodesRungUp } from './code-queue.ts';
import { setSearchText } from './search-box.ts';
import { chooseRow, enterText } from './search-entries.ts';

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

test.each([
  ['*2', 2],
  ['coca 2l', 1],
  ['*0', null],
  ['7', null],
  ['2x', null],
])('a scan right after "%s"', async (typed, quantity) => {
  const counter = { ringUp: vi.fn().mockResolvedValue(true), askWeight: vi.fn() };
  vi.spyOn(toast, 'error').mockReturnValue(1);
  const sent = answerCalls({ data: { id: 'cafe', nome: 'Café', preco: 5 } });
  setSearchText(`${typed}7891234567895`);
  enterText(counter, '7891234567895');
  await whenCodesRungUp();
  if (quantity) expect(counter.ringUp).toHaveBeenCalledWith(expect.objectContaining({ id: 'cafe' }), quantity);
  expect(sent.includes('GET /produtos/barcode/7891234567895')).toBe(quantity !== null);
});

test('an article that is chosen in the product dialog right after "*12" is sold twelve times', async () => {
  const counter = { ringUp: vi.fn().mockResolvedValue(true), askWeight: vi.fn() };
  const article = { id: 'cafe', nome: 'Café', preco: 5 } as Article;
  setSearchText('*12');
  chooseRow(article, counter);
  await whenCodesRungUp();
  expect(counter.ringUp).toHaveBeenCalledWith(article, 12);
});

test.each([
  ['comprimento', [2.5]],
  ['unidade', []],
])('two and a half of what is counted by %s', async (unidade_medida_tipo, rungUp) => {
  const counter = { ringUp: vi.fn().mockResolvedValue(true), askWeight: vi.fn() };
  vi.spyOn(toast, 'error').mockReturnValue(1);
  answerCalls({ data: { id: 'cabo', nome: 'Cabo', preco: 5, unidade_medida_tipo } });
  for (const text of ['*2,5', '7891234567895']) {
    setSearchText(text);
    enterText(counter);
  }
  await whenCodesRungUp();
  expect(counter.ringUp.mock.calls.map(([, quantity]) => quantity)).toEqual(rungUp);
});

const settled = () => vi.waitFor(() => expect(queryClient.isFetching()).toBe(0));
