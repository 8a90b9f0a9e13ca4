import { classes } from '../../../shell/ui/classes.ts';

/** The look of a text field. The text's size keeps phones from zooming in. */
export function storefrontFieldClass(hasError = false): string {
  return classes(
    'h-12 w-full rounded-card border bg-surface px-4 text-base text-ink outline-none placeholder:text-ink-faint focus-visible:ring-4 disabled:border-line disabled:bg-sunken disabled:text-ink-faint',
    hasError
      ? 'border-danger ring-danger/15'
      : 'border-edge ring-(--delivery-primary-ring) focus-visible:border-(--delivery-primary)',
  );
}
