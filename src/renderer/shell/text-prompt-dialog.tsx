import { Pencil, Ticket } from 'lucide-react';
import type { ChangeEvent, FocusEvent, HTMLInputTypeAttribute } from 'react';
import { typedByHand } from './keys/marks.ts';
import { Button } from './ui/button.tsx';
import { Dialog } from './ui/dialogs/dialog.tsx';
import { DialogBody } from './ui/dialogs/dialog-body.tsx';
import { DialogFooter } from './ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from './ui/dialogs/dialog-header.tsx';
import { useEnterInField } from './ui/fields/enter-in-field.ts';
import { Field } from './ui/fields/field.tsx';
import { MaskedTextField } from './ui/fields/masked-text-field.tsx';
import { TextArea } from './ui/fields/text-area.tsx';
import { TextField } from './ui/fields/text-field.tsx';

interface TextPromptDialogProps {
  open: boolean;
  title: string;
  description: string;
  label: string;
  value: string;
  placeholder?: string;
  confirmLabel: string;
  cancelLabel?: string;
  multiline?: boolean;
  loading?: boolean;
  inputType?: HTMLInputTypeAttribute;
  /** For numbers that are written with punctuation. */
  mask?: (text: string) => string;
  onChange: (text: string) => void;
  onConfirm: () => void;
  /** The close button, Escape and a click outside; also the cancel button without an `onCancel`. */
  onClose: () => void;
  onCancel?: () => void;
}

/** Asks for one text, which its caller keeps. */
export function TextPromptDialog({
  open,
  title,
  description,
  label,
  value,
  placeholder,
  confirmLabel,
  cancelLabel = 'Fechar',
  multiline = false,
  loading = false,
  inputType = 'text',
  mask,
  onChange,
  onConfirm,
  onClose,
  onCancel = onClose,
}: TextPromptDialogProps) {
  const keys = useEnterInField(() => !loading && onConfirm());
  const common = {
    ...typedByHand,
    value,
    placeholder,
    onFocus: (event: FocusEvent<TextControl>) => event.target.select(),
  };
  const field = { ...common, onChange: (event: ChangeEvent<TextControl>) => onChange(event.target.value) };

  return (
    <Dialog open={open} onOpenChange={() => onClose()} size="sm" ref={keys}>
      <DialogHeader icon={/cupom/i.test(title) ? <Ticket /> : <Pencil />} title={title} />
      <DialogBody isLocked={loading} className="space-y-4">
        <p className="text-ink-muted">{description}</p>
        <Field label={label}>
          {mask ? (
            <MaskedTextField size="lg" mask={mask} onValueChange={onChange} {...common} />
          ) : multiline ? (
            <TextArea rows={4} {...field} />
          ) : (
            <TextField type={inputType} size="lg" {...field} />
          )}
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button variant="quiet" onClick={() => onCancel()}>
          {cancelLabel}
        </Button>
        <Button variant="primary" busy={loading && 'Processando...'} onClick={() => onConfirm()}>
          {confirmLabel}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

type TextControl = HTMLInputElement | HTMLTextAreaElement;
