import { BuildingComplex, ChevronDown } from 'lucide-react';
import { useState } from 'react';
import { getStoredUser } from '../../data/session/session.ts';
import { CompanyMenu } from '../company/company-menu.tsx';
import { type CompanyChoice, companyName } from '../company/current-company.ts';
import { lazyDialog } from '../lazy-dialog.tsx';

/** The sidebar is on every page, the form opens once in a company's life. */
const CompanyFormModal = lazyDialog(() => import('../company/company-form-modal.tsx'), 'CompanyFormModal');

export function CompanySwitcher({ choice }: { choice: CompanyChoice }) {
  const { current, isLoading } = choice;
  const [isCreating, setIsCreating] = useState(false);
  const papel = getStoredUser()?.papel;
  const mayCreate = papel === 'proprietario' || papel === 'superadmin';

  return (
    <div className="px-2 pt-2">
      <CompanyMenu
        choice={choice}
        side="right"
        onCreate={mayCreate ? () => setIsCreating(true) : undefined}
        trigger={
          <button
            type="button"
            disabled={isLoading}
            className="flex h-10 w-full items-center gap-3 rounded-control px-3 font-medium -outline-offset-2! hover:bg-sunken disabled:text-ink-faint disabled:hover:bg-surface"
          >
            <BuildingComplex className="size-5 shrink-0 text-ink-muted" />
            <span className="min-w-0 flex-1 truncate text-left">
              {isLoading ? 'Carregando...' : current ? companyName(current) : 'Selecionar empresa'}
            </span>
            <ChevronDown className="size-4 shrink-0 text-ink-muted" />
          </button>
        }
      />
      {isCreating && <CompanyFormModal isOpen onClose={() => setIsCreating(false)} />}
    </div>
  );
}
