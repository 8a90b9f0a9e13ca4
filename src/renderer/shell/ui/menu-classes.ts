export const menuClasses = 'z-50 rounded-card bg-surface p-1 text-ink shadow-menu outline-none';

export const menuRowClasses =
  'flex h-10 w-full items-center gap-3 rounded-control px-3 text-left text-sm outline-none [&>svg]:size-4 [&>svg]:shrink-0';
