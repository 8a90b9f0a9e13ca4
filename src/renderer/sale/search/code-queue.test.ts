import { expect, test, vi } from 'vitest';
import { holdQueue, queueEntry, whenCodesRungUp } from './code-queue.ts';

const pause = () => new Promise((resolve) => setTimeout(resolve));

test('entries are rung up in order, past one that fails, and the payment waits for those scanned meanwhile', async () => {
  vi.spyOn(console, 'error').mockReturnValueOnce();
  const rung: string[] = [];
  queueEntry(() => pause().then(() => rung.push('slow')));
  queueEntry(() => Promise.reject(new Error('broken')));
  const payment = whenCodesRungUp().then(() => rung.push('payment'));
  queueEntry(() => pause().then(() => rung.push('late')));

  await payment;
  expect(rung).toEqual(['slow', 'late', 'payment']);
});

test('the payment hears of a refusal that it waited for, and of no earlier one', async () => {
  queueEntry(async () => false);
  queueEntry(async () => true);
  expect(await whenCodesRungUp()).toBe(false);
  queueEntry(async () => true);
  expect(await whenCodesRungUp()).toBe(true);
});

test('a scan waits through a picker that hands over to a question', async () => {
  const ringUp = vi.fn(async () => {});
  const closePicker = holdQueue();
  queueEntry(ringUp);
  await pause();
  const answerQuestion = holdQueue();
  closePicker();
  await pause();
  expect(ringUp).not.toHaveBeenCalled();

  answerQuestion();
  await whenCodesRungUp();
  expect(ringUp).toHaveBeenCalledOnce();
});
