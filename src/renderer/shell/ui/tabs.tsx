import { Check, TriangleExclamationPoint } from 'lucide-react';
import { Tabs as RadixTabs } from 'radix-ui';
import type { ComponentProps } from 'react';
import { classes } from './classes.ts';

/** Holds a `TabList` of `Tab` and one `TabPanel` for each. */
export const Tabs = RadixTabs.Root;

export function TabList({ className, ...props }: ComponentProps<typeof RadixTabs.List>) {
  return (
    <RadixTabs.List {...props} className={classes('-m-1 flex gap-1.5 overflow-x-auto p-1 scrollbar-none', className)} />
  );
}

interface TabProps extends ComponentProps<typeof RadixTabs.Trigger> {
  /** The step's number, or how it stands. */
  mark?: number | 'done' | 'error';
}

export function Tab({ mark, className, children, ...props }: TabProps) {
  return (
    <RadixTabs.Trigger
      {...props}
      className={classes(
        'group flex h-10 shrink-0 items-center gap-2 rounded-full text-sm font-medium aria-selected:bg-accent aria-selected:text-white',
        mark === undefined ? 'px-4' : 'pr-3.5 pl-2',
        mark === 'error' ? 'bg-danger-soft text-danger-ink' : 'bg-sunken text-ink-muted hover:text-ink',
        className,
      )}
    >
      {mark !== undefined && (
        <span
          className={classes(
            'flex size-6 items-center justify-center rounded-full bg-surface text-xs font-semibold group-aria-selected:text-accent [&>svg]:size-3',
            mark === 'error' ? 'text-danger-ink' : 'text-ink-muted',
          )}
        >
          {mark === 'done' && <Check aria-label="Completa" />}
          {mark === 'error' && <TriangleExclamationPoint aria-label="Com erro" />}
          {typeof mark === 'number' && mark}
        </span>
      )}
      {children}
    </RadixTabs.Trigger>
  );
}

export const TabPanel = RadixTabs.Content;
