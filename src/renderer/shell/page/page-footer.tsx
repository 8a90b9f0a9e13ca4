import type { ComponentProps } from 'react';

/** The bar that stays at the foot of a page: its paging, a legend, a total. */
export function PageFooter(props: Omit<ComponentProps<'footer'>, 'className'>) {
  return (
    <footer {...props} className="flex h-14 shrink-0 items-center gap-2 border-t border-line bg-surface px-4 md:px-6" />
  );
}
