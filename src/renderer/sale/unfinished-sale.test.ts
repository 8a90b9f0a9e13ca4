import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeItems, changeSale, currentSale } from './current-sale.ts';
import { emptySale } from './sale-in-progress.ts';
import { type QueuedCode, queueEntry, takeQueuedCodes, whenCodesRungUp } from './search/code-queue.ts';
import { dropUnfinishedSale, keepUnfinishedSale } from './unfinished-sale.ts';
import { outlivesLogout } from './unfinished-sale-record.ts';

const stored = new Map<string, string>();
const line = { productId: 'p', product: { id: 'p', nome: 'Pão' }, quantity: 1, unitPrice: 2, discount: 0, total: 2 };

beforeEach(() => {
  stored.clear();
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
});

afterEach(() => vi.unstubAllGlobals());

/** What this browser's other tabs hear of a change. */
const tellTabs = (key: string, newValue: string | null) =>
  window.dispatchEvent(Object.assign(new Event('storage'), { key, newValue }));

test('a sale comes back with its links, in its own company only, until it is saved', () => {
  const links = { desconto: '0,50', preVendaId: 'v', orcamentoId: 'o', os: { id: 's', numero: 7 }, offlineId: 'id' };
  const leave = keepUnfinishedSale('loja');
  changeItems(() => [line]);
  changeSale({ ...links, received: '5,00' });
  leave();
  expect(saleFoundIn('bar')).toEqual(emptySale);

  dropUnfinishedSale('loja', 'de outra venda');
  expect(saleFoundIn('loja')).toEqual({ ...emptySale, ...links, items: [line], isRestored: true });
  dropUnfinishedSale('loja', 'id');
  expect(saleFoundIn('loja')).toEqual(emptySale);
});

test('codes that wait for their product come back until they are lines, and not into a sale that may be paid', async () => {
  const kept = vi.fn<(code: QueuedCode) => void>();
  const endTaking = takeQueuedCodes({ scanned: () => {}, kept });
  const code = { id: 'c', text: '789', multiplier: 2 };
  let answer = () => {};
  const leave = keepUnfinishedSale('loja');
  queueEntry(async () => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    changeItems(() => [line]);
  }, code);
  await Promise.resolve();
  const early = stored.get('posRascunhoAtual:loja') ?? '';
  saleFoundIn('loja');
  expect(kept, 'it still has its turn here').not.toHaveBeenCalled();

  answer();
  await whenCodesRungUp();
  leave();
  expect(saleFoundIn('loja').items).toEqual([line]);
  expect(kept).not.toHaveBeenCalled();

  stored.set('posRascunhoAtual:loja', JSON.stringify({ ...JSON.parse(early), unansweredCentavos: 200 }));
  saleFoundIn('loja');
  expect(kept).not.toHaveBeenCalled();
  stored.set('posRascunhoAtual:loja', early);
  expect(saleFoundIn('loja')).toEqual(emptySale);
  expect(kept.mock.calls).toEqual([[code]]);
  endTaking();
});

test('a sale goes from the tab that shows it too once another has sold it, and no other sale does', () => {
  const key = 'posRascunhoAtual:loja';
  const leave = keepUnfinishedSale('loja');
  changeItems(() => [line]);
  const shown = stored.get(key) ?? '';
  const { offlineId } = currentSale.get();
  tellTabs(key, shown);
  tellTabs(key, JSON.stringify({ ...JSON.parse(shown), offlineId: 'de outra venda', isSold: true }));
  expect(currentSale.get().items).toEqual([line]);

  vi.spyOn(localStorage, 'setItem').mockImplementation(tellTabs);
  dropUnfinishedSale('loja', String(offlineId));
  expect(currentSale.get()).toEqual(emptySale);
  leave();
});

test.each<[string, string | null, boolean]>([
  ['{"userId":"ana"}', 'ana', false],
  ['{"userId":"ana"}', 'rui', true],
  ['{"userId":null}', 'ana', false],
  ['{"userId":"ana","pixCharge":{}}', 'ana', true],
  ['{', 'ana', false],
])('the unfinished sale %s stays when %s logs out: %s', (sale, userId, stays) => {
  expect(outlivesLogout(sale, userId)).toBe(stays);
});

test.each(['{', '{}', '{"items":[]}', '{"items":[{}]}', '{"items":"x"}'])('%s restores nothing', (text) => {
  stored.set('posRascunhoAtual:loja', text);
  expect(saleFoundIn('loja')).toEqual(emptySale);
});

function saleFoundIn(companyId: string) {
  keepUnfinishedSale(companyId)();
  return currentSale.get();
}
