import { X } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';
import { SaveButton } from './save-button.tsx';

interface FormActionButtonsProps {
  onCancel?: () => void;
  onSave?: () => void;
  /** The save is running. */
  loading?: boolean;
  disabled?: boolean;
  cancelText?: string;
  saveText?: string;
  size?: 'default' | 'sm';
  /** `default` is a dialog's footer, `inline` a plain row. */
  variant?: 'default' | 'inline';
  hideSaveButton?: boolean;
}

/** The cancel and save pair that Escape and Enter press while `useModalKeyboard` is on. */
export function FormActionButtons({
  onCancel,
  onSave,
  loading = false,
  disabled = false,
  cancelText = 'Cancelar',
  saveText,
  size = 'default',
  variant = 'default',
  hideSaveButton = false,
}: FormActionButtonsProps) {
  const buttonSize = size === 'sm' ? 'sm' : 'md';
  const buttons = (
    <>
      <Button data-modal-cancel="" size={buttonSize} icon={<X />} disabled={loading} onClick={() => onCancel?.()}>
        {cancelText}
      </Button>
      {!hideSaveButton && (
        <SaveButton
          data-modal-primary=""
          type="submit"
          size={buttonSize}
          loading={loading}
          disabled={disabled}
          onSave={onSave}
        >
          {saveText}
        </SaveButton>
      )}
    </>
  );
  if (variant === 'inline') return <div className="flex items-center gap-2">{buttons}</div>;
  return <DialogFooter className={size === 'sm' ? 'py-2' : undefined}>{buttons}</DialogFooter>;
}
