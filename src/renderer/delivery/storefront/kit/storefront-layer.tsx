import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { keepOpenForToasts } from '../../../shell/ui/dialogs/dialog.tsx';
import { keepOpen, useEscapeToClose } from '../../../shell/ui/dialogs/escape-to-close.ts';
import { focusFrame, useFocusReturn } from '../../../shell/ui/dialogs/focus-return.ts';
import { isTouchScreen } from '../../../shell/ui/touch-screen.ts';
import { deliveryThemeStyle } from './delivery-theme.ts';

interface StorefrontLayerProps {
  open: boolean;
  /** For Escape and for a tap beside the panel. Without it only the panel's own buttons close it. */
  onClose?: () => void;
  ignoresEscape?: boolean;
  /** For a phone's back gesture, which comes as Escape, where it does something else than `onClose`. */
  onBack?: () => void;
  /** Names the panel where its title doesn't. */
  label?: string;
  /** As it opens; otherwise the panel itself has the focus. */
  focusInside?: (event: Event) => void;
  /** Where the panel stands, and what else the darkened page has of its own. */
  placement: string;
  className: string;
  /** One of them is the `Dialog.Title`. */
  children: ReactNode;
}

/** A panel over the whole page. What opened last lies on top, and alone gets the keys. */
export function StorefrontLayer({
  open,
  onClose = () => {},
  ignoresEscape = false,
  onBack = onClose,
  label,
  focusInside = focusFrame,
  placement,
  className,
  children,
}: StorefrontLayerProps) {
  const focusReturn = useFocusReturn(focusInside);
  const overlay = useEscapeToClose(open, () => {
    if (isTouchScreen()) onBack();
    else if (!ignoresEscape) onClose();
  });
  return (
    <Dialog.Root open={open} onOpenChange={onClose}>
      <Dialog.Portal>
        <Dialog.Overlay
          ref={overlay}
          style={deliveryThemeStyle()}
          className={classes('fixed inset-0 z-40 flex bg-ink/50', placement)}
        >
          <Dialog.Content
            aria-describedby={undefined}
            aria-label={label}
            {...focusReturn}
            onEscapeKeyDown={keepOpen}
            onInteractOutside={keepOpenForToasts}
            className={classes('flex w-full flex-col shadow-dialog outline-none', className)}
          >
            {children}
          </Dialog.Content>
        </Dialog.Overlay>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
