import { Tabs as RadixTabs } from 'radix-ui';
import type { ComponentProps } from 'react';
import { classes } from './classes.ts';
import { pillClasses, pillRowClasses } from './pill-classes.ts';

/** Holds a `TabList` of `Tab` and one `TabPanel` for each. */
export const Tabs = RadixTabs.Root;

export function TabList({ className, ...props }: ComponentProps<typeof RadixTabs.List>) {
  return <RadixTabs.List {...props} className={classes(pillRowClasses, className)} />;
}

export function Tab({ className, ...props }: ComponentProps<typeof RadixTabs.Trigger>) {
  return (
    <RadixTabs.Trigger
      {...props}
      className={classes(
        pillClasses,
        'bg-sunken px-4 text-ink-muted hover:text-ink aria-selected:bg-accent aria-selected:text-white',
        className,
      )}
    />
  );
}

export const TabPanel = RadixTabs.Content;
