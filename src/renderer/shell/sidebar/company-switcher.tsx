/*
 * Puts the company menu into the sidebar, opened by a button that shows the chosen company. The
 * choice comes in from the caller; the only state held here is whether the form for a new company
 * is open. Asking for a new company in the menu sets that flag, which mounts the lazily loaded
 * form, and closing the form clears it.
 */
import { BuildingComplex } from 'lucide-react';
import { useState } from 'react';
import { getStoredUser } from '../../data/session/session.ts';
import { ChosenCompany } from '../company/chosen-company.tsx';
import { CompanyMenu } from '../company/company-menu.tsx';
import type { CompanyChoice } from '../company/current-company.ts';
import { lazyDialog } from '../lazy-dialog.tsx';

/** The sidebar is on every page, the form opens once in a company's life. */
const CompanyFormModal = lazyDialog(() => import('../company/company-form-modal.tsx'), 'CompanyFormModal');

export function CompanySwitcher({ choice }: { choice: CompanyChoice }) {
  const { isLoading, isChanging } = choice;
  const [isCreating, setIsCreating] = useState(false);
  const papel = getStoredUser()?.papel;
  // For any other role, or with no stored user, onCreate below stays undefined and the form can't
  // be opened from here.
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
            disabled={isLoading || isChanging}
            className="flex h-10 w-full items-center gap-3 rounded-control px-3 font-medium -outline-offset-2! hover:bg-sunken disabled:text-ink-faint disabled:hover:bg-surface"
          >
            <BuildingComplex className="size-5 shrink-0 text-ink-muted" />
            <ChosenCompany choice={choice} placeholder="Selecionar empresa" className="min-w-0 flex-1 text-left" />
          </button>
        }
      />
      {isCreating && <CompanyFormModal isOpen onClose={() => setIsCreating(false)} />}
    </div>
  );
}
