import { expect, test } from 'vitest';
import type { PermissionCode } from '../../data/session/permission-code.ts';
import { isFinanceMenuVisible, isMenuVisible, type MenuAccess } from './menu-access.ts';
import { menusForSection, normalizeMenuName } from './menu-table.ts';

const sidebarOf = (user: MenuAccess['user'], menus: string[], permissoes: PermissionCode[] = []) => {
  const access = { user, menus: new Set(menus.map(normalizeMenuName)), permissoes: new Set(permissoes) };
  return [
    ...menusForSection('main', 'desktop').filter((item) => isMenuVisible(item, access)),
    ...menusForSection('finance', 'desktop').filter((item) => isFinanceMenuVisible(item, access)),
  ].map(({ key }) => key);
};

test('menus follow what the server grants, however it writes their names', () => {
  const cashier = { papel: 'colaborador', liberar_carteira: false };
  const granted = sidebarOf(cashier, ['Vendas', ' ORÇAMENTOS ']);
  expect(granted).toEqual(['vender', 'orcamentos', 'busca_vendas']);
  expect(sidebarOf(cashier, ['Dashboard'])).toEqual([]);
  expect(sidebarOf(cashier, [], ['relatorios:todos_responsaveis'])).toEqual(['relatorios']);
});

test('each role has menus of its own', () => {
  expect(sidebarOf({ papel: 'colaborador' }, [])).toEqual(['meus_recebimentos']);
  expect(sidebarOf({ papel: 'proprietario' }, [])).toEqual(['patrimonio', 'colaboradores']);
  expect(sidebarOf({ papel: 'superadmin' }, [])).toHaveLength(20);
});
