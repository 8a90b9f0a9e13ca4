import { Check, X } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';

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
  saveText = 'Salvar',
  size = 'default',
  variant = 'default',
  hideSaveButton = false,
}: FormActionButtonsProps) {
  const buttonSize = size === 'sm' ? 'sm' : 'md';
  const buttons = (
    <>
      <Button data-modal-cancel="" size={buttonSize} icon={<X />} onClick={() => onCancel?.()}>
        {cancelText}
      </Button>
      {!hideSaveButton && (
        <Button
          data-modal-primary=""
          type="submit"
          variant="confirm"
          size={buttonSize}
          icon={<Check />}
          busy={loading && 'Salvando...'}
          disabled={disabled}
          onClick={() => onSave?.()}
        >
          {saveText}
        </Button>
      )}
    </>
  );
  if (variant === 'inline') return <div className="flex items-center gap-2">{buttons}</div>;
  return <DialogFooter className={size === 'sm' ? 'py-2' : undefined}>{buttons}</DialogFooter>;
}
