/*
 * Supplies the shared look of the dialogs that list a registry's records: the frame with search
 * and create button, the grid of cards, and a skeleton to show while loading. Nothing here holds
 * state or filters anything. The caller owns the search text, narrows its records by it, and
 * passes the resulting cards or skeleton as children.
 */
import { Plus } from 'lucide-react';
import type { ReactNode } from 'react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { PageButton } from '../../shell/page/page-button.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';

export interface ManagerDialogProps {
  isOpen: boolean;
  onClose: () => void;
}

interface ManagerFrameProps extends ManagerDialogProps {
  heading: { icon: ReactNode; title: string; subtitle?: string };
  /**
   * Controlled by the caller: `value` has to follow `onChange`, or typing shows no effect.
   */
  search: { placeholder: string; value: string; onChange: (text: string) => void };
  create: { label: string; run: () => void };
  /** How many records are shown, in words. */
  count?: string;
  children: ReactNode;
}

/** The frame of a registry's list. Its height is fixed, so that the search field stays where it is while the list shrinks. */
export function ManagerDialog({ heading, search, create, count, children, ...dialog }: ManagerFrameProps) {
  // The frame has nothing to save, so the save button is hidden and the cancel button reads as
  // closing. The fixed height applies from the `sm` breakpoint up.
  return (
    <FormModal
      {...dialog}
      size="lg"
      className="sm:h-160"
      headerIcon={heading.icon}
      title={heading.title}
      subtitle={heading.subtitle}
      headerExtra={
        <SearchFilterBar
          searchPlaceholder={search.placeholder}
          searchValue={search.value}
          onSearchChange={search.onChange}
          actions={
            <PageButton variant="primary" icon={<Plus />} onClick={create.run}>
              {create.label}
            </PageButton>
          }
        />
      }
      footerLeft={count && <p className="text-ink-muted">{count}</p>}
      cancelText="Fechar"
      hideSaveButton
    >
      <div className="space-y-3">{children}</div>
    </FormModal>
  );
}

export function ManagerCards({ children }: { children: ReactNode }) {
  // A list element, because each `ManagerCard` renders an `li`.
  return <ul className="grid gap-2 md:grid-cols-2">{children}</ul>;
}

export function ManagerCard({ name, buttons, children }: { name: string; buttons: ReactNode; children: ReactNode }) {
  // `min-w-0` lets the text column shrink below its content's width; without it a long name would
  // push the buttons out instead of being cut. The `title` still gives the full name.
  return (
    <li className="flex min-w-0 items-center gap-2 rounded-card bg-canvas py-2.5 pr-2 pl-4">
      <div className="min-w-0 flex-1">
        <p className="truncate font-medium" title={name}>
          {name}
        </p>
        <div className="mt-0.5 flex min-h-6 flex-wrap items-center gap-x-2 text-xs wrap-anywhere text-ink-muted">
          {children}
        </div>
      </div>
      {buttons}
    </li>
  );
}

export function ManagerCardsSkeleton() {
  // The blocks carry no text, so the role and label tell screen readers that loading is going on.
  // The columns match those of `ManagerCards`, which keeps the layout steady when the cards
  // arrive.
  return (
    <div role="status" aria-label="Carregando" className="grid animate-pulse gap-2 md:grid-cols-2">
      {repeat(3, (place) => (
        <SkeletonBlock key={place} className="h-16" />
      ))}
    </div>
  );
}
