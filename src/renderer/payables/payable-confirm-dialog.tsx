import { Info, Trash, TriangleAlert } from 'lucide-react';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../shell/ui/dialogs/confirmation.tsx';

interface PayableConfirmDialogProps {
  isOpen: boolean;
  /** Called by both buttons, after `onConfirm`. */
  onClose: () => void;
  onConfirm: () => void;
  title: string;
  description: string;
  confirmText?: string;
  cancelText?: string;
  variant?: keyof typeof variants;
  isLoading?: boolean;
}

export function PayableConfirmDialog({
  isOpen,
  onClose,
  onConfirm,
  title,
  description,
  confirmText = 'Confirmar',
  cancelText = 'Cancelar',
  variant = 'default',
  isLoading = false,
}: PayableConfirmDialogProps) {
  const { icon, button } = variants[variant];
  return (
    <Confirmation
      open={isOpen}
      onOpenChange={(open) => !open && onClose()}
      title={title}
      description={
        <span className="flex gap-3">
          {icon}
          {description}
        </span>
      }
    >
      <ConfirmationCancel disabled={isLoading}>{cancelText}</ConfirmationCancel>
      <ConfirmationAction variant={button} busy={isLoading && 'Processando...'} onClick={onConfirm}>
        {confirmText}
      </ConfirmationAction>
    </Confirmation>
  );
}

const variants = {
  default: { icon: <Info className="size-5 shrink-0 text-accent" />, button: 'primary' },
  destructive: { icon: <Trash className="size-5 shrink-0 text-danger" />, button: 'danger' },
  warning: { icon: <TriangleAlert className="size-5 shrink-0 text-warning" />, button: 'primary' },
} as const;
