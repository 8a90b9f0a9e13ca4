import { classes } from './classes.ts';

export const viewSwitchClasses = 'inline-flex rounded-control bg-sunken p-0.5';

export function viewPartClasses(chosen: boolean, icon: boolean): string {
  return classes(
    'flex h-9 items-center justify-center rounded-badge text-sm font-medium whitespace-nowrap disabled:text-ink-faint [&>svg]:size-4',
    icon ? 'px-2.5' : 'px-4',
    chosen ? 'bg-surface text-accent shadow-card' : 'text-ink-muted hover:text-ink',
  );
}
