import { BuildingComplex } from 'lucide-react';
import { ChosenCompany } from '../company/chosen-company.tsx';
import { CompanyMenu } from '../company/company-menu.tsx';
import { useCompanyChoice } from '../company/current-company.ts';
import { NotificationsBell } from '../notices/notifications-bell.tsx';
import { LogoutButton } from '../sidebar/logout-button.tsx';

export function HomeHeader() {
  const choice = useCompanyChoice(() => window.location.reload());
  const { isLoading, isChanging } = choice;
  return (
    <header className="sticky top-0 z-10 flex h-14 shrink-0 items-center border-b border-line bg-surface pr-1 pl-2">
      <div className="min-w-0 flex-1">
        <CompanyMenu
          choice={choice}
          side="bottom"
          trigger={
            <button
              type="button"
              disabled={isLoading || isChanging}
              className="flex h-11 max-w-full items-center gap-2 rounded-control px-2 text-base font-semibold disabled:text-ink-faint"
            >
              <BuildingComplex className="size-5 shrink-0 text-ink-muted" />
              <ChosenCompany choice={choice} placeholder="Selecione a Empresa" />
            </button>
          }
        />
      </div>
      <NotificationsBell />
      <LogoutButton label="Sair do sistema" className="size-11" />
    </header>
  );
}
