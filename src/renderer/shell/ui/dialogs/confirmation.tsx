import { AlertDialog } from 'radix-ui';
import { type ComponentProps, type ReactElement, type ReactNode, type Ref, useState } from 'react';
import { asks } from '../../keys/marks.ts';
import { Button } from '../button.tsx';
import { classes } from '../classes.ts';
import { keepOpen, useEscapeToClose } from './escape-to-close.ts';
import { useFocusReturn } from './focus-return.ts';

interface ConfirmationProps {
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  /** The control that asks; leave it out and steer `open` instead. */
  trigger?: ReactElement;
  title: string;
  description?: ReactNode;
  /** Room for three long answers side by side. */
  isWide?: boolean;
  /** For `useDialogKeys`. */
  ref?: Ref<HTMLDivElement>;
  /** `ConfirmationCancel`, then `ConfirmationAction`. */
  children: ReactNode;
}

/** A question above everything else. Neither a click outside answers it, nor the second Enter of a double press. */
export function Confirmation({
  open,
  onOpenChange,
  trigger,
  title,
  description,
  isWide = false,
  ref,
  children,
}: ConfirmationProps) {
  const [isTriggered, setTriggered] = useState(false);
  const isOpen = open ?? isTriggered;
  const focusReturn = useFocusReturn(isOpen, focusUsualAnswer, true);
  const overlay = useEscapeToClose(isOpen, () => setOpen(false));

  function setOpen(next: boolean) {
    setTriggered(next);
    onOpenChange?.(next);
  }

  return (
    <AlertDialog.Root open={isOpen} onOpenChange={setOpen}>
      {trigger && <AlertDialog.Trigger asChild>{trigger}</AlertDialog.Trigger>}
      <AlertDialog.Portal>
        <AlertDialog.Overlay
          ref={overlay}
          className="fixed inset-0 z-70 flex items-center justify-center bg-ink/50 p-4"
        >
          <AlertDialog.Content
            ref={ref}
            {...asks}
            {...focusReturn}
            onEscapeKeyDown={keepOpen}
            className={classes(
              'dialog-content max-h-full w-full overflow-y-auto rounded-dialog bg-surface p-6 shadow-dialog outline-none',
              isWide ? 'max-w-2xl' : 'max-w-md',
            )}
          >
            <AlertDialog.Title className="text-lg font-semibold">{title}</AlertDialog.Title>
            <AlertDialog.Description asChild>
              <div className="mt-1 text-ink-muted" hidden={!description}>
                {description}
              </div>
            </AlertDialog.Description>
            <div className="mt-6 flex flex-col-reverse gap-2 max-sm:[&>button]:h-12 max-sm:[&>button]:text-base sm:flex-row sm:justify-end">
              {children}
            </div>
          </AlertDialog.Content>
        </AlertDialog.Overlay>
      </AlertDialog.Portal>
    </AlertDialog.Root>
  );
}

/** The answer marked `data-focus`; without one the focus goes to the cancel button. */
function focusUsualAnswer(event: Event) {
  const frame = event.currentTarget as HTMLElement;
  const answer = frame.querySelector<HTMLElement>('[data-focus]');
  if (!answer) return;
  event.preventDefault();
  answer.focus();
}

export function ConfirmationCancel({ children = 'Cancelar', ...props }: ComponentProps<typeof Button>) {
  return (
    <AlertDialog.Cancel asChild>
      <Button {...props}>{children}</Button>
    </AlertDialog.Cancel>
  );
}

export function ConfirmationAction({ variant = 'primary', ...props }: ComponentProps<typeof Button>) {
  return (
    <AlertDialog.Action asChild>
      <Button variant={variant} {...props} />
    </AlertDialog.Action>
  );
}
