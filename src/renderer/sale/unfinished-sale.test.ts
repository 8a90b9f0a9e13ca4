import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeItems, changeSale, currentSale } from './current-sale.ts';
import { emptySale } from './sale-in-progress.ts';
import { dropUnfinishedSale, keepUnfinishedSale } from './unfinished-sale.ts';

const stored = new Map<string, string>();
const line = { productId: 'p', product: { id: 'p', nome: 'Pão' }, quantity: 1, unitPrice: 2, discount: 0, total: 2 };

beforeEach(() => {
  stored.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
});

afterEach(() => vi.unstubAllGlobals());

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

test.each(['{', '{}', '{"items":[]}', '{"items":[{}]}', '{"items":"x"}'])('%s restores nothing', (text) => {
  stored.set('posRascunhoAtual:loja', text);
  expect(saleFoundIn('loja')).toEqual(emptySale);
});

function saleFoundIn(companyId: string) {
  keepUnfinishedSale(companyId)();
  return currentSale.get();
}
