import { expect, test } from 'vitest';
import { maySell } from './selling-right.ts';

test('only staff who are known to lack the menu of "Vender" take no money', () => {
  const staff = { papel: 'colaborador' };
  for (const [user, menus, isOffline, expected] of [
    [staff, ['Comandas', 'Vendas'], false, true],
    [staff, ['Comandas'], false, false],
    [staff, ['Comandas'], true, false],
    [staff, [], false, false],
    [staff, [], true, true],
    [staff, undefined, false, true],
    [{ papel: 'proprietario' }, [], false, true],
  ] as const) {
    expect(maySell(user, menus, isOffline), JSON.stringify([user, menus, isOffline])).toBe(expected);
  }
});
