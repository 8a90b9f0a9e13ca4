import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { apiClient } from '../data/api-client.ts';
import { queryClient } from '../data/query-client.ts';
import { readSales } from './many-sales.ts';
import { createSalesReader } from './use-many-sales.ts';
import { saleDetailKey } from './vendas.ts';

const ids = [...'abcdefghi'];
let asked: string[];
let answers: Map<string, (sale: object | null) => void>;

beforeEach(() => {
  asked = [];
  answers = new Map();
  answerCalls();
  apiClient.defaults.adapter = async (config) => {
    const id = String(config.url).slice(-1);
    asked.push(id);
    const data = await new Promise((resolve) => answers.set(id, resolve));
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
});

afterEach(() => queryClient.clear());

const settle = () => new Promise((resolve) => setTimeout(resolve));

async function answer(names: string, sale?: null) {
  for (const id of names) {
    await settle();
    answers.get(id)?.(sale === null ? null : { id });
  }
  await settle();
}

test('sales are read six at a time and come back in their order', async () => {
  const reading = readSales(ids);
  await answer('c');
  expect(asked.join('')).toBe('abcdefg');
  await answer('gfedbahi');
  expect((await reading).map(({ id }) => id)).toEqual(ids);
});

test('a sale that is not there ends the reading', async () => {
  const reading = readSales(ids).catch((error: Error) => error.message);
  await answer('b', null);
  await answer('acdef');
  expect(await reading).toBe('Venda não encontrada.');
  expect(asked.join('')).toBe('abcdef');
});

test('a list reads an opened sale first, a stale one again, and none after its end', async () => {
  const onRead = vi.fn();
  const reader = createSalesReader(onRead);
  const end = reader.start();
  reader.want(ids);
  reader.want(['i', ...ids]);
  await answer('a');
  await queryClient.invalidateQueries({ queryKey: [...saleDetailKey, 'a'] });
  await answer('b', null);
  await vi.waitFor(() => expect(onRead).toHaveBeenLastCalledWith({ sales: expect.any(Map), failed: new Set('b') }));
  end();
  await answer('cdefia');
  expect(asked.join('')).toBe('abcdefia');
});
