import { useState } from 'react';
import { apiErrorMessage, toastApiError } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { ConfirmDialog, type Question } from '../../shell/confirm-dialog.tsx';
import { OwnerPasswordDialog } from '../../shell/owner-password/owner-password-dialog.tsx';
import { useOwnerPassword } from '../../shell/owner-password/use-owner-password.ts';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente } from '../cliente-record.ts';
import { clientesKey, excluirCliente } from '../clientes.ts';

/** Every deletion is confirmed, and then needs the owner's password. */
export function useCustomerDeletion(selection: RowSelection<Cliente>) {
  const [asking, setAsking] = useState<(Question & { remove: () => unknown }) | null>(null);
  const { solicitarSenha, modalProps } = useOwnerPassword();
  const deleteRows = useDeletion({
    remove: ({ id }: Cliente) => excluirCliente(id),
    refresh: [clientesKey],
    selection,
  });

  const askForOne = (customer: Cliente) =>
    setAsking({
      title: 'Excluir cliente',
      description: (
        <>
          Deseja remover <strong>{customer.nome}</strong>? Esta ação não pode ser desfeita.{lostCredit([customer])}
        </>
      ),
      remove: () =>
        deleteRows([customer], { success: 'Cliente removido', fallback: 'Não foi possível remover o cliente.' }),
    });

  const askForSelection = () =>
    setAsking({
      title: 'Confirmar exclusão em lote',
      description: `Deseja remover ${selection.rows.length} cliente(s) selecionado(s)? Esta ação não pode ser desfeita.${lostCredit(selection.rows)}`,
      remove: () => deleteRows(selection.rows, { success: 'Clientes removidos', failure: tellBulkFailure }),
    });

  const dialogs = (
    <>
      {asking && (
        <ConfirmDialog
          title={asking.title}
          description={asking.description}
          confirmText="Excluir"
          variant="destructive"
          onConfirm={() => solicitarSenha(asking.remove)}
          onClose={() => setAsking(null)}
        />
      )}
      <OwnerPasswordDialog
        {...modalProps}
        titulo="Excluir cliente"
        descricao="Digite a senha do proprietário para confirmar a exclusão."
        textoBotaoConfirmar="Excluir"
        isDeletion
      />
    </>
  );
  return { askForOne, askForSelection, dialogs };
}

/** Store credit goes with its customer: it can't be paid out afterwards. */
function lostCredit(customers: readonly Cliente[]): string {
  const centavos = customers.reduce((sum, { saldo_credito_centavos }) => sum + Math.max(0, saldo_credito_centavos), 0);
  return centavos > 0 ? ` Crédito que se perde: ${formatCentavos(centavos)}.` : '';
}

function tellBulkFailure({ deleted, failed, error }: { deleted: number; failed: number; error: unknown }): void {
  const fallback = 'Não foi possível remover os clientes.';
  if (deleted === 0) toastApiError(toast.error, error, 'Erro', fallback);
  else toast.error(`${deleted} cliente(s) removido(s), ${failed} não removido(s)`, apiErrorMessage(error, fallback));
}
