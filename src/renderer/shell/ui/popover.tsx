import { Popover as RadixPopover } from 'radix-ui';
import type { ComponentProps, ReactElement } from 'react';
import { classes } from './classes.ts';
import { menuClasses } from './menu-classes.ts';
import { keepOwnScroll } from './own-scroll.ts';

interface PopoverProps extends Omit<ComponentProps<typeof RadixPopover.Content>, 'ref'> {
  /** The button that opens it. */
  trigger: ReactElement;
  /** Only for a caller that opens or closes it itself. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
}

/** A small panel beside the button that opened it; the page stays usable. */
export function Popover({ trigger, open, onOpenChange, className, ...props }: PopoverProps) {
  return (
    <RadixPopover.Root open={open} onOpenChange={onOpenChange}>
      <RadixPopover.Trigger asChild>{trigger}</RadixPopover.Trigger>
      <RadixPopover.Portal>
        <RadixPopover.Content
          ref={keepOwnScroll}
          align="start"
          sideOffset={4}
          collisionPadding={8}
          {...props}
          className={classes(
            menuClasses,
            'max-h-(--radix-popover-content-available-height) max-w-[calc(100vw-1rem)] min-w-56 overflow-y-auto overscroll-contain p-4',
            className,
          )}
        />
      </RadixPopover.Portal>
    </RadixPopover.Root>
  );
}
