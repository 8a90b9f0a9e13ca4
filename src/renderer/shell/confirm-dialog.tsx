import type { ReactElement, ReactNode } from 'react';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from './ui/dialogs/confirmation.tsx';

interface ConfirmDialogProps {
  /** The control that asks; it is shown in the place of the dialog. */
  trigger: ReactElement;
  title: string;
  description?: ReactNode;
  confirmText?: string;
  cancelText?: string;
  variant?: 'default' | 'destructive';
  /** The dialog doesn't wait for it: what goes wrong is the caller's to say. */
  onConfirm: () => void;
}

/** Asks before something that can't be undone. A question without a control of its own is a `Confirmation`. */
export function ConfirmDialog({
  trigger,
  title,
  description,
  confirmText = 'Confirmar',
  cancelText = 'Cancelar',
  variant = 'default',
  onConfirm,
}: ConfirmDialogProps) {
  return (
    <Confirmation trigger={trigger} title={title} description={description}>
      <ConfirmationCancel>{cancelText}</ConfirmationCancel>
      <ConfirmationAction variant={variant === 'destructive' ? 'danger' : 'primary'} onClick={() => onConfirm()}>
        {confirmText}
      </ConfirmationAction>
    </Confirmation>
  );
}
