import { expect, test, vi } from 'vitest';
import { toast } from '../shell/ui/toast.ts';
import { changeItems, currentSale } from './current-sale.ts';
import { giveUpSale } from './give-up-sale.ts';
import { holdQueue, takeQueuedCodes, whenCodesRungUp } from './search/code-queue.ts';
import { chooseRow, enterKeptCode } from './search/search-entries.ts';

test('what still waits to be rung up goes with its sale, and comes back with it', async () => {
  const told = vi.spyOn(toast, 'info');
  const counter = { ringUp: vi.fn(async () => true), askWeight: vi.fn() };
  const endTaking = takeQueuedCodes({ scanned: () => {}, kept: (code) => enterKeptCode(code, counter) });
  const product = { id: 'p', nome: 'Pão', preco: 2 };
  const line = { productId: 'p', product, quantity: 1, unitPrice: 2, discount: 0, total: 2 };
  changeItems(() => [line]);
  const release = holdQueue();
  chooseRow(product, counter);
  giveUpSale();
  release();
  await whenCodesRungUp();
  expect(counter.ringUp).not.toHaveBeenCalled();

  told.mock.calls[0]?.[2]?.run();
  await whenCodesRungUp();
  expect(currentSale.get().items).toEqual([line]);
  expect(counter.ringUp).toHaveBeenCalledExactlyOnceWith(product, 1);
  endTaking();
});
