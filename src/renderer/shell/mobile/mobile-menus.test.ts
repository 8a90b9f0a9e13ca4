/*
 * Checks which menus light up for a path, with a user whose role is superadmin.
 */
import { expect, test } from 'vitest';
import { barMenus, isMobileMenuActive, sheetMenus } from './mobile-menus.ts';

const support = { user: { papel: 'superadmin' }, menus: new Set<string>(), permissoes: new Set<never>() };

test.each([
  ['/', ['Inicio']],
  ['/pos', ['Vender']],
  ['/sistema/', ['Vender']],
  ['/agendamento/lista', ['Minha Agenda']],
  ['/agendamento/colaborador/7/servicos', ['Agenda']],
  ['/colaboradores/7', ['Colaborador']],
  ['/orcamentos/novo', ['Orçamentos']],
])('%s belongs to %s', (path, names) => {
  // Bar and sheet are judged together, so a path that lights two menus fails: "/agendamento/lista"
  // must give "Minha Agenda" without "Agenda".
  const menus = [...barMenus(support), ...sheetMenus(support)];
  expect(menus.filter((menu) => isMobileMenuActive(menu, path)).map(({ name }) => name)).toEqual(names);
});
