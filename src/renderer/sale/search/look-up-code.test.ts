import { AxiosError } from 'axios';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { lookUpCode } from './look-up-code.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const away = () => answerCalls(new AxiosError('Network Error', 'ERR_NETWORK'));

test('a code outlasts a short time without a line; after a long one the next codes fail at once', async () => {
  away();
  const short = lookUpCode('789');
  await vi.advanceTimersByTimeAsync(1000);
  answerCalls({ data: { id: 'cafe', nome: 'Café' } });
  await vi.advanceTimersByTimeAsync(1000);
  expect(await short).toMatchObject({ id: 'cafe' });

  away();
  const long = lookUpCode('789');
  await vi.advanceTimersByTimeAsync(8500);
  expect(await long).toBe('failed');
  const asked = away();
  expect([await lookUpCode('790'), asked.length]).toEqual(['failed', 1]);
});
