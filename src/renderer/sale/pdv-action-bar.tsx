import {
  Archive,
  BanknoteArrowDown,
  BanknoteArrowUp,
  Boxes,
  CirclePlus,
  FileText,
  Inbox,
  ReceiptText,
  Users,
} from 'lucide-react';
import type { CounterActions } from './use-counter-actions.ts';

export function PdvActionBar({ actions }: { actions: CounterActions }) {
  return (
    <div className="grid grid-cols-4 gap-2 md:flex md:gap-0">
      {actions.offered.map(({ name, key, label }) => {
        if (name === 'payment') return null;
        const Icon = icons[name];
        return (
          <button
            key={name}
            type="button"
            aria-keyshortcuts={key ?? undefined}
            disabled={name === 'drawer' && actions.isDrawerOpening}
            // The focus stays in the search box, ready for the next scan.
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => actions.run(name)}
            className="group flex h-13 min-w-fit flex-1 flex-col items-center justify-center rounded-control px-1 text-ink-muted transition-colors hover:bg-sunken hover:text-ink disabled:text-ink-faint max-md:bg-surface max-md:shadow-card md:h-15"
          >
            <Icon className="size-5 shrink-0" />
            <span className="mt-0.5 text-xs font-medium whitespace-nowrap text-ink group-disabled:text-ink-faint">
              {label}
            </span>
            <span aria-hidden className="min-h-lh text-2xs max-md:hidden pointer-coarse:hidden">
              {key}
            </span>
          </button>
        );
      })}
    </div>
  );
}

const icons = {
  preSales: Archive,
  cashEntry: BanknoteArrowUp,
  drawer: Inbox,
  cashWithdrawal: BanknoteArrowDown,
  secondCopy: ReceiptText,
  products: Boxes,
  avulso: CirclePlus,
  customers: Users,
  quotes: FileText,
};
