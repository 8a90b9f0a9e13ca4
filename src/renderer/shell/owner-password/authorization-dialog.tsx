import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { refusesArticles } from '../keys/marks.ts';
import { Button } from '../ui/button.tsx';
import { Dialog } from '../ui/dialogs/dialog.tsx';
import { DialogBody } from '../ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';
import { dottedText } from '../ui/fields/dotted-text.ts';
import { useEnterInField } from '../ui/fields/enter-in-field.ts';
import { Field } from '../ui/fields/field.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import type { OwnerPasswordPrompt } from './use-owner-password.ts';

interface AuthorizationDialogProps extends Omit<OwnerPasswordPrompt, 'open'> {
  header: ReactNode;
  field: { label: string; placeholder: string; required?: boolean };
  button: { label: string; busyLabel: string; variant?: 'primary' | 'danger' };
  /** What the owner is asked to allow. */
  children: ReactNode;
}

/** Mounted only while it asks, so that no password outlives its question. */
export function AuthorizationDialog({
  header,
  field,
  button,
  children,
  onClose,
  onConfirm,
  isLoading = false,
  erro,
}: AuthorizationDialogProps) {
  const [typed, setTyped] = useState('');
  const input = useRef<HTMLInputElement>(null);
  const senha = typed.trim();
  const submit = () => senha && !isLoading && onConfirm(senha);
  const keys = useEnterInField(submit);

  // Selected any later, the first letter of the next try would be typed over.
  useLayoutEffect(() => {
    if (!erro) return;
    input.current?.focus();
    input.current?.select();
  }, [erro]);

  return (
    <Dialog open onOpenChange={() => !isLoading && onClose()} size="sm" ref={keys}>
      {header}
      <DialogBody {...refusesArticles} className="space-y-4">
        {children}
        <Field label={field.label} required={field.required} error={erro}>
          <TextField
            ref={input}
            {...dottedText}
            size="lg"
            placeholder={field.placeholder}
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isLoading} onClick={() => onClose()}>
          Cancelar
        </Button>
        <Button
          variant={button.variant ?? 'primary'}
          disabled={!senha}
          busy={isLoading && button.busyLabel}
          onClick={submit}
        >
          {button.label}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
