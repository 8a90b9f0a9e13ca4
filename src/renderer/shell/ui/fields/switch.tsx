import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';

interface SwitchProps extends ComponentProps<'button'> {
  checked: boolean;
  onCheckedChange: (checked: boolean) => void;
}

/** Its words are its children, so that they can be touched too; without words give an `aria-label`. */
export function Switch({ checked, onCheckedChange, className, children, ...props }: SwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={checked}
      onClick={() => onCheckedChange(!checked)}
      {...props}
      className={classes('group flex min-h-10 items-center gap-3 text-left text-sm disabled:text-ink-faint', className)}
    >
      <span
        className={classes(
          'flex h-6 w-10 shrink-0 items-center rounded-full p-0.5 transition-colors group-disabled:bg-line-strong forced-colors:outline',
          checked ? 'bg-accent forced-colors:bg-[Highlight]' : 'bg-edge',
        )}
      >
        <span
          className={classes(
            'size-5 rounded-full bg-white transition-transform forced-colors:bg-[ButtonText]',
            checked && 'translate-x-4 forced-colors:bg-[HighlightText]',
          )}
        />
      </span>
      {children}
    </button>
  );
}
