import type { ReactElement, ReactNode, Ref } from 'react';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from './ui/dialogs/confirmation.tsx';

export interface Question {
  title: string;
  description?: ReactNode;
  confirmText?: string;
  cancelText?: string;
  variant?: 'default' | 'destructive';
}

/** Opened by the control that asks, which is shown in its place; without one it is open until it calls `onClose`. */
type Opening = { trigger: ReactElement; onClose?: never } | { trigger?: never; onClose: () => void };

type ConfirmDialogProps = Question &
  Opening & {
    /** For `useDialogKeys`. */
    ref?: Ref<HTMLDivElement>;
    /** The dialog doesn't wait for it: what goes wrong is the caller's to say. */
    onConfirm: () => void;
  };

/** Asks before something that can't be undone. An item of a menu asks through the `confirm` of its `Action`. */
export function ConfirmDialog({
  trigger,
  onClose,
  title,
  description,
  confirmText = 'Confirmar',
  cancelText = 'Cancelar',
  variant = 'default',
  onConfirm,
  ref,
}: ConfirmDialogProps) {
  return (
    <Confirmation
      ref={ref}
      trigger={trigger}
      open={trigger ? undefined : true}
      onOpenChange={(open) => !open && onClose?.()}
      title={title}
      description={description}
    >
      <ConfirmationCancel>{cancelText}</ConfirmationCancel>
      <ConfirmationAction variant={variant === 'destructive' ? 'danger' : 'primary'} onClick={() => onConfirm()}>
        {confirmText}
      </ConfirmationAction>
    </Confirmation>
  );
}
