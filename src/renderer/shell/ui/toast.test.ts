import { expect, onTestFinished, test, vi } from 'vitest';
import { toast } from './toast.ts';

test('recurring news stands once, and anew after a retry has taken it away', () => {
  vi.stubGlobal('requestAnimationFrame', () => 1);
  onTestFinished(() => void vi.unstubAllGlobals());
  const tell = () => toast.recurringError('Erro no abatimento', 'Caixa em uso.');
  const ids: unknown[] = [];
  const takeAway = toast.untilSolved(() => ids.push(tell(), tell()));
  takeAway();
  ids.push(tell());
  expect(ids[1]).toBe(ids[0]);
  expect(ids[2], 'the first one is still fading and would take it along').not.toBe(ids[0]);
});
