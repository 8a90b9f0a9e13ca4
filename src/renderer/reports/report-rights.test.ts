/*
 * Checks which report rights follow from a user's role, menus and permissions.
 */
import { expect, test } from 'vitest';
import type { PermissionCode } from '../data/session/permission-code.ts';
import { reportRights } from './report-rights.ts';

// The last two rows show that a permission opens its own report and no other; the fourth right
// appears only with the 'servicos' menu, even for the owner.
test.each<[string, string[], PermissionCode[], boolean[]]>([
  ['proprietario', [], [], [true, true, true, false]],
  ['superadmin', ['servicos'], [], [true, true, true, true]],
  ['colaborador', ['ordens de servico'], ['dashboard:overview'], [true, false, false, false]],
  ['colaborador', ['servicos'], ['relatorios:todos_responsaveis'], [false, false, true, true]],
  ['colaborador', [], ['relatorios:analise_operacional'], [false, true, false, false]],
])('%s with the menus %j and the permissions %j', (papel, menus, permissoes, expected) => {
  const rights = reportRights({ user: { papel }, menus: new Set(menus), permissoes: new Set(permissoes) });
  // The names are dropped, so the expected booleans depend on the order in which reportRights
  // lists its properties.
  expect(Object.values(rights)).toEqual(expected);
});
