/*
 * Renders the foot of the sidebar: the user's initials and name, the connection state, and buttons
 * to fold the sidebar, open the settings and log out. The name comes from the query cache or the
 * stored user. The settings button opens a small menu that leads to the account page and, for
 * those with access, to the company's.
 */
import { useQuery } from '@tanstack/react-query';
import { BuildingComplex, CircleUserRound, PanelLeftClose, Settings } from 'lucide-react';
import { useLocation } from 'wouter';
import { authUserQuery } from '../../data/session/account.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { isMenuVisible, useMenuAccess } from '../routing/menu-access.ts';
import { menusForSection } from '../routing/menu-table.ts';
import { IconButton } from '../ui/icon-button.tsx';
import { Menu, MenuItem, MenuSeparator } from '../ui/menu.tsx';
import { ConnectionIndicator } from './connection-indicator.tsx';
import { LogoutButton } from './logout-button.tsx';
import { toggleSidebar } from './sidebar-collapsed.ts';
import { userInitials } from './user-initials.ts';

export function SidebarFooter() {
  // Follows what the account page reads and saves, without a request of its own.
  const { data: user } = useQuery({ ...authUserQuery, enabled: false });
  // While nothing has filled the cache, user is undefined and the stored session supplies the
  // name. "Ana Paula Souza" gives the initials "AP"; with no name at all they come out as "U" and
  // the text as "Usuário".
  const nome = (user ?? getStoredUser())?.nome;
  // The data-sidebar-toggle mark on the fold button is what toggleSidebar searches for to move the
  // focus, so it can't be dropped or renamed on its own.
  return (
    <footer
      data-sidebar-footer
      className="flex h-foot shrink-0 flex-col justify-center gap-1 border-t border-line px-2"
    >
      <div className="flex items-center gap-3 px-2">
        <span className="flex size-9 shrink-0 items-center justify-center rounded-control bg-sunken text-xs font-semibold text-ink-muted">
          {userInitials(nome)}
        </span>
        <div className="flex min-w-0 flex-col">
          <p className="truncate leading-5 font-medium" title={nome}>
            {nome || 'Usuário'}
          </p>
          <ConnectionIndicator />
        </div>
      </div>
      <div className="flex *:flex-1">
        <IconButton label="Recolher menu" data-sidebar-toggle onClick={() => toggleSidebar(true)}>
          <PanelLeftClose />
        </IconButton>
        <SettingsMenu />
        <LogoutButton label="Sair" />
      </div>
    </footer>
  );
}

function SettingsMenu() {
  const access = useMenuAccess();
  const [, navigate] = useLocation();
  // Taken from the menu table so that the address and the access check use the same item as the
  // other menus. If the section has no such key this is undefined, and the entry below is left
  // out.
  const companySettings = menusForSection('config', 'desktop').find(({ key }) => key === 'config_empresa');
  return (
    <Menu
      align="end"
      className="w-52 min-w-52"
      trigger={
        <IconButton label="Configurações">
          <Settings />
        </IconButton>
      }
    >
      <p className="flex h-9 items-center gap-2 px-3 text-xs font-medium text-ink-muted">
        <Settings className="size-4" />
        Configurações
      </p>
      <MenuSeparator />
      <MenuItem icon={<CircleUserRound />} onSelect={() => navigate('/configuracoes/conta')}>
        Conta
      </MenuItem>
      {companySettings && isMenuVisible(companySettings, access) && (
        <MenuItem icon={<BuildingComplex />} onSelect={() => navigate(companySettings.href)}>
          Empresa
        </MenuItem>
      )}
    </Menu>
  );
}
