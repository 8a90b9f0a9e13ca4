import type { ReactNode } from 'react';

/** Where a tab's card is saved. It stays in sight however long the card is. */
export function TabFooter({ children }: { children: ReactNode }) {
  return (
    <div className="sticky -bottom-4 z-10 -mx-5 -mb-5 flex justify-end rounded-b-card border-t border-line bg-surface px-5 py-3 max-sm:*:h-12 max-sm:*:flex-1 max-sm:*:text-base">
      {children}
    </div>
  );
}
