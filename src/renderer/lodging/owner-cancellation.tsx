import { useState } from 'react';
import { apiErrorMessage } from '../data/api-error.ts';
import { OwnerPasswordDialog } from '../sale/authorization/owner-password-dialog.tsx';
import { useSave } from '../shell/form/use-save.ts';
import { toast } from '../shell/ui/toast.ts';
import { refreshLodging } from './hospedagem.ts';

interface OwnerCancellationProps {
  titulo: string;
  descricao: string;
  success: string;
  /** Shown when the server gives no reason. */
  fallback: string;
  /** The server judges the password. */
  write: (senha: string) => Promise<unknown>;
  onDone: () => void;
  onClose: () => void;
}

/** Cancels a reservation or a stay with the owner's password. Mounted once per opening. */
export function OwnerCancellation({ success, fallback, write, onDone, onClose, ...prompt }: OwnerCancellationProps) {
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
        toast.error('Não foi possível cancelar', message);
      },
      refresh: refreshLodging,
      onSaved: onDone,
    });
  }

  return (
    <OwnerPasswordDialog
      {...prompt}
      open
      textoBotaoConfirmar="Confirmar cancelamento"
      erro={error}
      isLoading={saving.isSaving}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}
