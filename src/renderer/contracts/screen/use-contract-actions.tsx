/*
 * Builds the actions for one contract and for the selected ones, and runs their deletions. A
 * rental is deleted either alone or with its sales; the second way first reads which contracts
 * still have a sale, then asks for the owner's password, and only then deletes. Other contracts go
 * after a plain confirmation. The password dialog is returned as `questions` for the page to draw,
 * and `billed` tells it whose sales to list.
 */
import { Eye, MessageCircle, Pencil, Printer, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { isUnanswered } from '../../data/network-failure.ts';
import { MoneyBack } from '../../sales/cancellation/money-back.tsx';
import { OwnerPasswordDialog } from '../../shell/owner-password/owner-password-dialog.tsx';
import { useOwnerPassword } from '../../shell/owner-password/use-owner-password.ts';
import type { Action } from '../../shell/page/action.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Contrato, type ContratoResumo, contractLabel, isRental, type OwnerConsent } from '../contrato-record.ts';
import { excluirContrato, obterContrato } from '../contratos.ts';
import { refreshContracts } from '../refresh-contracts.ts';
import { contractRemovalBody } from './contract-removal.ts';
import { printContract } from './print-contract.ts';
import type { ContractDialogs } from './use-contract-dialogs.ts';

/** What can be done to a contract of the list, and to the selected ones. */
export function useContractActions(
  selection: RowSelection<ContratoResumo>,
  dialogs: Pick<ContractDialogs, 'open' | 'edit'>,
  statusActions: (contrato: ContratoResumo) => Action[],
) {
  // The choice about sales is fixed when the hook is called, hence one deletion for each answer.
  const deleteAlone = useContractDeletion(selection, false);
  const deletionWithSales = useContractDeletion(selection, true);
  const { solicitarSenha, modalProps } = useOwnerPassword();
  /** Whose sales the owner is asked to let go. */
  const [billed, setBilled] = useState<Contrato[]>([]);

  /** The owner's password is asked for once, and only for contracts that still have a sale. */
  const deleteWithSales: typeof deletionWithSales = async (rows, texts) => {
    // Reads before asking anything, so the password is requested only when a sale would really be
    // cancelled.
    const withSales = await readBilled(rows).catch((error) =>
      toastApiError(toast.error, error, 'Erro', texts.fallback),
    );
    // A failed read has been told by now, and nothing is deleted. An empty array is truthy and
    // goes on to the next check.
    if (!withSales) return false;
    if (withSales.length === 0) return deletionWithSales(rows, texts);
    // Must be set before the password is asked for, as the dialog lists these contracts while it
    // is open.
    setBilled(withSales);
    // Turns the callbacks into one awaited answer. Cancelling answers null, so the wait ends and
    // the deletion is given up instead of hanging.
    const senha_proprietario = await new Promise<string | null>((answer) => solicitarSenha(answer, () => answer(null)));
    if (!senha_proprietario) return false;
    // One password is copied onto every row, because each contract is removed by its own request.
    // `contractRemovalBody` passes it on for rentals; others get no body at all.
    const agreed = rows.map((contrato) => ({ ...contrato, senha_proprietario }));
    return deletionWithSales(agreed, texts);
  };

  // Rentals open a dialog that offers both ways of deleting, while other contracts carry their own
  // confirmation and run at once after it.
  const ofRow = (contrato: ContratoResumo): Action[] => [
    ...statusActions(contrato),
    { label: 'Ver detalhes', icon: Eye, run: () => dialogs.open({ name: 'details', id: contrato.id }) },
    {
      label: 'Enviar WhatsApp',
      icon: MessageCircle,
      hidden: !contrato.cliente_nome,
      run: () => dialogs.open({ name: 'whatsapp', contrato }),
    },
    { label: 'Imprimir', icon: Printer, run: () => printContract(() => obterContrato(contrato.id)) },
    { label: 'Editar', icon: Pencil, run: () => dialogs.edit(contrato.id) },
    isRental(contrato)
      ? { ...deletion, run: () => dialogs.open({ name: 'removal', contrato }) }
      : {
          ...deletion,
          confirm: {
            title: 'Excluir contrato',
            description: (
              <>
                <p>Deseja remover o contrato {contrato.numero_contrato}? Esta ação não pode ser desfeita.</p>
                {keepsDepositSale(contrato) && <p className="mt-2">{DEPOSIT_SALE_STAYS}</p>}
              </>
            ),
          },
          // Only reached for contracts that aren't rentals, for which `contractRemovalBody` gives
          // undefined either way.
          run: () => deleteAlone([contrato], oneRemoved),
        },
  ];

  const count = selection.rows.length;
  const ofSelection: Action[] = [
    {
      label: 'Excluir selecionados',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Excluir contratos selecionados',
        description: (
          <>
            <p>Deseja remover {count} contrato(s) selecionado(s)? Esta ação não pode ser desfeita.</p>
            {selection.rows.some(keepsDepositSale) && <p className="mt-2">{DEPOSIT_SALE_STAYS}</p>}
          </>
        ),
        confirmText: 'Excluir',
      },
      // Rentals among the selected rows lose their sales too, without the choice that the removal
      // dialog gives for a single one.
      run: () =>
        deleteWithSales(selection.rows, {
          success: ['Contratos removidos', 'Os contratos selecionados foram removidos com sucesso.'],
          fallback: 'Não foi possível remover os contratos selecionados.',
        }),
    },
  ];

  /** Answers whether the rental is gone. */
  const deleteRental = (contrato: ContratoResumo, withSales: boolean) =>
    (withSales ? deleteWithSales : deleteAlone)([contrato], oneRemoved);

  // False while no password is asked for. The page relies on that to decide whether its other
  // dialogs may show.
  const questions = modalProps.open && (
    <OwnerPasswordDialog
      {...modalProps}
      titulo="Excluir e cancelar vendas"
      descricao={
        <>
          <p>As vendas faturadas relacionadas serão canceladas.</p>
          <div className="max-h-60 overflow-y-auto">
            {billed.map((contrato) => (
              <MoneyBack
                key={contrato.id}
                of={billed.length > 1 && contractLabel(contrato, contrato.cliente?.nome)}
                vendaIds={salesOf(contrato)}
                className="mt-2"
              />
            ))}
          </div>
        </>
      }
      textoBotaoConfirmar="Excluir"
      isDeletion
    />
  );
  return { ofRow, ofSelection, deleteRental, questions };
}

const deletion = { label: 'Excluir', icon: Trash2, danger: true };

/** Only a rental takes its sales along. */
function keepsDepositSale(contrato: ContratoResumo): boolean {
  // The amount stands in for the sale, since list rows don't name it.
  return !isRental(contrato) && contrato.valor_caucao_centavos > 0;
}

const DEPOSIT_SALE_STAYS =
  'Contratos que não são de locação mantêm a venda da caução. Para devolver o valor, cancele-a em Busca de Vendas.';

const oneRemoved = {
  success: ['Contrato removido', 'O contrato foi removido com sucesso.'] as const,
  fallback: 'Não foi possível remover o contrato.',
};

/** The list doesn't name the sale of a deposit. One that gets no answer fails: its money would go back unseen. */
async function readBilled(rows: readonly ContratoResumo[]): Promise<Contrato[]> {
  const read = ({ id }: ContratoResumo) =>
    obterContrato(id).catch((error) => {
      // An error that did come as an answer, such as for a contract already gone, becomes null and
      // leaves that contract out of the question. It is still among the rows to delete.
      if (isUnanswered(error)) throw error;
      return null;
    });
  // Contracts that aren't rentals are never read. Of one service contract and two rentals, one of
  // them without a sale, a single contract comes back.
  const rentals = await Promise.all(rows.filter(isRental).map(read));
  return rentals.filter((contrato) => contrato !== null).filter((contrato) => salesOf(contrato).length > 0);
}

/** Old contracts may have one sale for both. */
function salesOf({ caucao_venda_id, venda_id }: Contrato): string[] {
  // The set folds a shared id into one, so 'v1' in both fields gives ['v1'] and its money is
  // listed once. 'v1' and null also give ['v1'], and two nulls give an empty list.
  return [...new Set([caucao_venda_id, venda_id])].filter((id) => id !== null);
}

/**
 * The body depends on the row's `status`, so callers should pass the latest one they know; the
 * removal dialog puts in the status it has just read.
 */
function useContractDeletion(selection: RowSelection<ContratoResumo>, withSales: boolean) {
  return useDeletion<ContratoResumo & OwnerConsent>({
    remove: (contrato) => excluirContrato(contrato.id, contractRemovalBody(contrato, withSales)),
    refresh: refreshContracts,
    selection,
  });
}
