import { Check, Minus } from 'lucide-react';
import { Checkbox as RadixCheckbox } from 'radix-ui';
import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';

interface CheckboxProps extends Omit<ComponentProps<'button'>, 'value'> {
  /** `mixed`: some of what it stands for is ticked, not all. */
  checked: boolean | 'mixed';
  onCheckedChange: (checked: boolean) => void;
}

/** Its words are its children, so that they can be touched too; without words give an `aria-label`. */
export function Checkbox({ checked, onCheckedChange, className, children, ...props }: CheckboxProps) {
  return (
    <RadixCheckbox.Root
      {...props}
      checked={checked === 'mixed' ? 'indeterminate' : checked}
      onCheckedChange={(next) => onCheckedChange(next === true)}
      className={classes(
        'group flex min-h-10 items-center gap-2.5 text-left text-sm disabled:text-ink-faint',
        !children && 'size-10 shrink-0 justify-center',
        className,
      )}
    >
      <span
        className={classes(
          'flex size-4.5 shrink-0 items-center justify-center rounded-[5px] group-disabled:border-line-strong [&>svg]:size-3.5',
          checked
            ? 'bg-accent text-white group-disabled:bg-line-strong'
            : 'border border-edge bg-surface group-disabled:bg-sunken',
        )}
      >
        {checked === 'mixed' ? <Minus /> : checked && <Check />}
      </span>
      {children}
    </RadixCheckbox.Root>
  );
}
