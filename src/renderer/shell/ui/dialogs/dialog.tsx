import { Dialog as RadixDialog } from 'radix-ui';
import type { ComponentProps } from 'react';
import { asks } from '../../keys/marks.ts';
import { classes } from '../classes.ts';
import { keepFocus, keepingEntries } from './click-beside.ts';
import { keepOpen } from './escape-to-close.ts';
import { useFocusReturn } from './focus-return.ts';
import { useFrameClosing } from './frame-closing.ts';

export interface DialogProps extends Omit<ComponentProps<typeof RadixDialog.Content>, 'onEscapeKeyDown'> {
  open: boolean;
  /** Absent where only the dialog's own buttons close it; its header then gets `closable={false}`. */
  onOpenChange?: (open: boolean) => void;
  /** `sm` one question or field, `md` one column, `lg` payment, `xl` two columns. */
  size?: keyof typeof widths;
  overlayClassName?: string;
  /** For news of what a press has done: Enter must not go on to the next step as the dialog closes. */
  endsStep?: boolean;
}

/**
 * The frame: a `DialogHeader` or `SuccessBand`, then `DialogBody` and `DialogFooter`. Fills the screen on phones; a wider one
 * has room above it for toasts, as far as the window is high enough.
 */
export function Dialog({
  open,
  onOpenChange,
  size = 'md',
  overlayClassName,
  className,
  onOpenAutoFocus,
  endsStep,
  ...props
}: DialogProps) {
  const focusReturn = useFocusReturn(open, onOpenAutoFocus, endsStep);
  const { overlay, ...closing } = useFrameClosing(open, onOpenChange);
  return (
    <RadixDialog.Root open={open} {...closing}>
      <RadixDialog.Portal>
        <RadixDialog.Overlay
          ref={overlay}
          onMouseDown={keepFocus}
          className={classes(
            'fixed inset-x-0 top-0 z-40 flex h-dvh flex-col items-center bg-ink/50 before:flex-1 after:flex-1 sm:before:min-h-[clamp(0.5rem,100%-35rem,5rem)] sm:after:min-h-2',
            overlayClassName,
          )}
        >
          <RadixDialog.Content
            {...focusReturn}
            onEscapeKeyDown={keepOpen}
            {...keepingEntries(overlay)}
            data-small={size === 'sm' ? '' : undefined}
            {...(endsStep && asks)}
            {...props}
            className={classes(
              'flex h-dvh w-full flex-col overflow-hidden bg-surface shadow-dialog outline-none sm:h-auto sm:max-h-[max(90dvh,36rem)] sm:w-[90%] sm:rounded-dialog',
              widths[size],
              className,
            )}
          />
        </RadixDialog.Overlay>
      </RadixDialog.Portal>
    </RadixDialog.Root>
  );
}

const widths = { sm: 'sm:max-w-md', md: 'sm:max-w-2xl', lg: 'sm:max-w-3xl', xl: 'sm:max-w-5xl' };
