import { CircleAlert } from 'lucide-react';
import { StorefrontDialog } from './storefront-dialog.tsx';
import { StorefrontPrimaryButton } from './storefront-primary-button.tsx';
import { StorefrontSecondaryButton } from './storefront-secondary-button.tsx';

interface StorefrontErrorDialogProps {
  open: boolean;
  title: string;
  description: string;
  primaryLabel?: string;
  /** Without one there is no second button. */
  secondaryLabel?: string;
  onClose: () => void;
  onPrimaryAction?: () => void;
  onSecondaryAction?: () => void;
}

export function StorefrontErrorDialog({
  open,
  title,
  description,
  primaryLabel = 'Entendi',
  secondaryLabel = '',
  onClose,
  onPrimaryAction = onClose,
  onSecondaryAction,
}: StorefrontErrorDialogProps) {
  return (
    <StorefrontDialog
      open={open}
      titulo={title}
      tom="erro"
      icone={<CircleAlert />}
      onFechar={onClose}
      rodape={
        <>
          <StorefrontPrimaryButton onClick={onPrimaryAction}>{primaryLabel}</StorefrontPrimaryButton>
          {secondaryLabel && (
            <StorefrontSecondaryButton onClick={onSecondaryAction}>{secondaryLabel}</StorefrontSecondaryButton>
          )}
        </>
      }
    >
      {description}
    </StorefrontDialog>
  );
}
