import type { MenuAccess } from '../shell/routing/menu-access.ts';

export interface ReportRights {
  podeVerPainel: boolean;
  podeVerAnalise: boolean;
  canViewTodosResponsaveis: boolean;
  podeVerResultadoServicos: boolean;
}

/** The results of services follow the menu "Serviços" alone, for an owner too. */
export function reportRights({ user, menus, permissoes }: MenuAccess): ReportRights {
  const isOwner = user?.papel === 'proprietario' || user?.papel === 'superadmin';
  return {
    podeVerPainel: isOwner || permissoes.has('dashboard:overview'),
    podeVerAnalise: isOwner || permissoes.has('relatorios:analise_operacional'),
    canViewTodosResponsaveis: isOwner || permissoes.has('relatorios:todos_responsaveis'),
    podeVerResultadoServicos: menus.has('servicos'),
  };
}
