import { matchesSearch } from '../../../data/search-text.ts';
import type { PermissaoDisponivel } from '../../colaborador-record.ts';

export interface PermissionGroup {
  /** The menu, with its first letter in upper case. */
  name: string;
  permissions: PermissaoDisponivel[];
}

/** What a search finds in a permission's words or in its menu's, by menu. */
export function permissionGroups(permissions: readonly PermissaoDisponivel[], search: string): PermissionGroup[] {
  const groups = new Map<string, PermissaoDisponivel[]>();
  for (const permission of permissions) {
    const { descricao, menu } = permission;
    if (!matchesSearch(search, descricao, menu)) continue;
    const name = menu?.trim() || 'Geral';
    groups.set(name, [...(groups.get(name) ?? []), permission]);
  }
  return [...groups]
    .sort(([one], [other]) => one.localeCompare(other, 'pt-BR'))
    .map(([name, found]) => ({
      name: name.charAt(0).toUpperCase() + name.slice(1),
      permissions: found.sort((one, other) => one.descricao.localeCompare(other.descricao, 'pt-BR')),
    }));
}
