import { BuildingComplex, ChevronDown, LogOut } from 'lucide-react';
import { logout } from '../../data/session/logout.ts';
import { CompanyMenu } from '../company/company-menu.tsx';
import { companyName, useCompanyChoice } from '../company/current-company.ts';
import { NotificationsBell } from '../notices/notifications-bell.tsx';
import { IconButton } from '../ui/icon-button.tsx';

export function HomeHeader() {
  const choice = useCompanyChoice(() => window.location.reload());
  const { current, isLoading } = choice;
  return (
    <header className="sticky top-0 z-10 flex h-14 shrink-0 items-center border-b border-line bg-surface pr-1 pl-2">
      <div className="min-w-0 flex-1">
        <CompanyMenu
          choice={choice}
          side="bottom"
          trigger={
            <button
              type="button"
              disabled={isLoading}
              className="flex h-11 max-w-full items-center gap-2 rounded-control px-2 text-base font-semibold disabled:text-ink-faint"
            >
              <BuildingComplex className="size-5 shrink-0 text-ink-muted" />
              <span className="truncate">
                {isLoading ? 'Carregando...' : current ? companyName(current) : 'Selecione a Empresa'}
              </span>
              <ChevronDown className="size-4 shrink-0 text-ink-muted" />
            </button>
          }
        />
      </div>
      <NotificationsBell />
      <IconButton label="Sair do sistema" className="size-11" onClick={() => logout()}>
        <LogOut />
      </IconButton>
    </header>
  );
}
