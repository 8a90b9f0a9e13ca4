import { ArrowLeft, X } from 'lucide-react';
import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from '../classes.ts';
import { FieldLock } from '../fields/field-lock.tsx';
import { IconButton } from '../icon-button.tsx';
import { keepFocus, keepingEntries } from './click-beside.ts';
import { keepOpen } from './escape-to-close.ts';
import { useFocusReturn } from './focus-return.ts';
import { useFrameClosing } from './frame-closing.ts';

interface SideSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  title: string;
  /** Stands in the title's place, which then only screen readers tell. */
  heading?: ReactNode;
  footer?: ReactNode;
  /** Leads back to what the sheet showed before. */
  onBack?: () => void;
  closeLabel?: string;
  /** In a form: its save is running. */
  isLocked?: boolean;
  /** Its width is `w-80` unless this says another, up to `w-xl`. */
  className?: string;
  children: ReactNode;
}

/** Settings and details beside the page; what creates something is a `Dialog`. */
export function SideSheet({
  open,
  onOpenChange,
  title,
  heading,
  footer,
  onBack,
  closeLabel = 'Fechar',
  isLocked = false,
  className,
  children,
}: SideSheetProps) {
  const focusReturn = useFocusReturn(open);
  const { overlay, ...closing } = useFrameClosing(open, onOpenChange);
  return (
    <Dialog.Root open={open} {...closing}>
      <Dialog.Portal>
        <Dialog.Overlay
          ref={overlay}
          onMouseDown={keepFocus}
          className="fixed inset-x-0 top-0 z-40 flex h-dvh justify-end bg-ink/50"
        >
          <Dialog.Content
            aria-describedby={undefined}
            {...focusReturn}
            onEscapeKeyDown={keepOpen}
            {...keepingEntries(overlay)}
            className={classes(
              'flex h-full w-80 max-w-full flex-col overflow-hidden rounded-l-dialog bg-surface shadow-dialog outline-none',
              className,
            )}
          >
            <header
              className={classes(
                'flex shrink-0 items-center gap-2 border-b border-line py-3 pr-3',
                onBack ? 'pl-3' : 'pl-5',
              )}
            >
              {onBack && (
                <IconButton label="Voltar" onClick={onBack}>
                  <ArrowLeft />
                </IconButton>
              )}
              <Dialog.Title className={heading ? 'sr-only' : 'min-w-0 flex-1 truncate text-lg font-semibold'}>
                {title}
              </Dialog.Title>
              {heading && <div className="min-w-0 flex-1">{heading}</div>}
              <Dialog.Close asChild>
                <IconButton label={closeLabel}>
                  <X />
                </IconButton>
              </Dialog.Close>
            </header>
            <FieldLock isLocked={isLocked}>
              <div className="min-h-0 flex-1 overflow-y-auto px-gutter-5 py-4">{children}</div>
            </FieldLock>
            {footer && (
              <footer className="flex shrink-0 justify-end gap-2 border-t border-line px-5 py-3">{footer}</footer>
            )}
          </Dialog.Content>
        </Dialog.Overlay>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
