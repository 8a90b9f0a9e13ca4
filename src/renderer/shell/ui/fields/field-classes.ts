export type FieldSize = 'md' | 'lg';

/** The look of everything that can be typed into or chosen from. */
export const fieldClasses =
  'w-full rounded-control border border-edge bg-surface text-ink placeholder:text-ink-faint hover:border-ink-muted aria-invalid:border-danger disabled:border-line disabled:bg-sunken disabled:text-ink-faint';

export const fieldSizes: Record<FieldSize, string> = {
  md: 'h-10 px-3 text-base md:text-sm',
  lg: 'h-12 px-4 text-base',
};
