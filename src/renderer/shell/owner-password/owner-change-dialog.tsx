import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { type Save, useSave } from '../form/use-save.ts';
import { toast } from '../ui/toast.ts';
import { OwnerPasswordDialog } from './owner-password-dialog.tsx';

interface OwnerChangeDialogProps extends Pick<Save<unknown>, 'success' | 'refresh'> {
  titulo: string;
  descricao: string;
  textoBotaoConfirmar: string;
  /** Sends the change with the typed password, which the server judges. */
  write: (senha: string) => Promise<unknown>;
  /** Shown when the server gives no reason. */
  fallback: string;
  /** The toast's title for a refusal; without one the dialog alone tells it. */
  failureTitle?: string;
  onDone: () => void;
  onClose: () => void;
}

/** A change that takes the owner's password. A refused one can be typed again. Mounted once per opening. */
export function OwnerChangeDialog({
  write,
  success,
  refresh,
  fallback,
  failureTitle,
  onDone,
  onClose,
  ...prompt
}: OwnerChangeDialogProps) {
  const [error, setError] = useState<string | null>(null);
  const saving = useSave();

  function confirm(senha: string) {
    setError(null);
    void saving.run({
      write: () => write(senha),
      success,
      failure(reason) {
        const message = apiErrorMessage(reason, fallback);
        setError(message);
        if (failureTitle) toast.error(failureTitle, message);
      },
      refresh,
      onSaved: onDone,
    });
  }

  return (
    <OwnerPasswordDialog
      {...prompt}
      open
      erro={error}
      isLoading={saving.isSaving}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}
