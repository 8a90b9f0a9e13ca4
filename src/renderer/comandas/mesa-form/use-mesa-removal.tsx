/*
 * Holds the state of a table's removal and hands the caller what it needs: whether to offer it, a
 * function that opens the password dialog, and the dialog itself to render. Confirming there sends
 * the password with the delete; a success refreshes the comandas, closes the dialog and calls the
 * caller back.
 */
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { OwnerPasswordDialog } from '../../shell/owner-password/owner-password-dialog.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { Mesa } from '../comanda-record.ts';
import { excluirMesa } from '../mesas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';

/** Removing a table takes the owner's password, and no comanda may be open on it. */
export function useMesaRemoval(table: Mesa | null | undefined, onRemoved: () => void) {
  const { Mesa, mesa } = useMesaWording();
  const { temPermissao } = usePermissions();
  const [isAsking, setAsking] = useState(false);
  const saving = useSave();

  function remove(id: string, senha: string) {
    const failure = `Erro ao remover ${mesa}`;
    void saving.run({
      write: () => excluirMesa(id, senha),
      success: [`${Mesa} removida`, `A ${mesa} foi removida com sucesso.`],
      failure: (error) => toast.error(failure, apiErrorMessage(error, failure)),
      refresh: refreshComandas,
      // The dialog closes here and not in onConfirm, so it stays up, marked as loading, while the
      // request runs.
      onSaved() {
        setAsking(false);
        onRemoved();
      },
    });
  }

  // Three conditions must hold for canRemove: a table to edit, a count of open comandas equal to
  // 0, and the permission to delete. Without a table, dialog is null or undefined, which React
  // renders as nothing.
  return {
    canRemove: Boolean(table) && finiteNumber(table?.comandas_abertas) === 0 && temPermissao('comandas_mesas:excluir'),
    ask: () => setAsking(true),
    dialog: table && (
      <OwnerPasswordDialog
        open={isAsking}
        titulo={`Remover ${mesa}`}
        descricao={`Esta ${mesa} será removida permanentemente. Informe a senha do proprietário para continuar.`}
        textoBotaoConfirmar="Confirmar remoção"
        isDeletion
        isLoading={saving.isSaving}
        onConfirm={(senha) => remove(table.id, senha)}
        onClose={() => setAsking(false)}
      />
    ),
  };
}
