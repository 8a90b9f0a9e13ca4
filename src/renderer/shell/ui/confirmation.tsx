import { AlertDialog } from 'radix-ui';
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { Button } from './button.tsx';

interface ConfirmationProps extends ComponentProps<typeof AlertDialog.Root> {
  /** The control that asks; leave it out and steer `open` instead. */
  trigger?: ReactElement;
  title: string;
  description?: ReactNode;
  /** `ConfirmationCancel`, then `ConfirmationAction`. */
  children: ReactNode;
}

/** A question above everything else. A click outside doesn't answer it. */
export function Confirmation({ trigger, title, description, children, ...root }: ConfirmationProps) {
  return (
    <AlertDialog.Root {...root}>
      {trigger && <AlertDialog.Trigger asChild>{trigger}</AlertDialog.Trigger>}
      <AlertDialog.Portal>
        <AlertDialog.Overlay className="fixed inset-0 z-70 flex items-center justify-center bg-ink/80 p-4">
          <AlertDialog.Content className="dialog-content w-full max-w-md rounded-dialog bg-surface p-6 shadow-dialog outline-none">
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
