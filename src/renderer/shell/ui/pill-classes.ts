/** A row of pills scrolls sideways; its margin keeps the focus ring whole. */
export const pillRowClasses = '-m-1 flex gap-1.5 overflow-x-auto p-1 pointer-coarse:scrollbar-none';

export const pillClasses = 'flex h-10 shrink-0 items-center gap-2 rounded-full text-sm font-medium whitespace-nowrap';
