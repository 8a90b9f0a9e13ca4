/*
 * Asks for the owner's password before a cancellation, joining the caller's texts and write
 * callback with wording and a lodging refresh that are the same for both cases.
 */
import { OwnerChangeDialog } from '../shell/owner-password/owner-change-dialog.tsx';
import { refreshLodging } from './hospedagem.ts';

interface OwnerCancellationProps {
  titulo: string;
  descricao: string;
  success: string;
  fallback: string;
  /**
   * Gets the password as its argument.
   */
  write: (senha: string) => Promise<unknown>;
  onDone: () => void;
  onClose: () => void;
}

/** Cancels a reservation or a stay with the owner's password. */
export function OwnerCancellation(cancellation: OwnerCancellationProps) {
  return (
    <OwnerChangeDialog
      {...cancellation}
      textoBotaoConfirmar="Confirmar cancelamento"
      failureTitle="Não foi possível cancelar"
      refresh={refreshLodging}
    />
  );
}
