/*
 * Lets the user pick the bank account that receives a withdrawal, and add, edit or delete accounts
 * on the way. The list comes from the `accounts` read, while the choice and the moves to other
 * dialogs belong to the shared `withdrawal`, so nothing chosen is kept here. Deleting is the one
 * request made in this code; it updates the choice and then has the accounts refreshed.
 */
import { ArrowRight, Circle, CircleCheck, Landmark, Pencil, Plus, Trash } from 'lucide-react';
import { excluirContaBancaria } from '../../../data/company/carteira.ts';
import type { ContaBancariaCarteira } from '../../../data/company/carteira-record.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import type { SettingsRead } from '../../frame/use-settings-read.ts';
import { WhenRead } from '../../frame/when-read.tsx';
import { gatewayFailure } from '../../verification/gateway-texts.ts';
import type { Withdrawal } from '../withdrawals/use-withdrawal.ts';
import { AccountSummary } from './account-summary.tsx';
import { refreshAccounts } from './refresh-accounts.ts';

interface AccountChoiceDialogProps {
  accounts: SettingsRead<ContaBancariaCarteira[]>;
  withdrawal: Withdrawal;
}

export function AccountChoiceDialog({ accounts, withdrawal }: AccountChoiceDialogProps) {
  // Also false while the accounts are still loading, which keeps both footer buttons away until
  // there is something to choose from.
  const hasAccounts = Boolean(accounts.data?.length);
  // Shown in one place at a time: in the footer beside a list, or inside the empty state, where it
  // is the main action and therefore primary.
  const addButton = (
    <Button variant={hasAccounts ? 'secondary' : 'primary'} icon={<Plus />} onClick={withdrawal.addAccount}>
      Nova conta bancaria
    </Button>
  );
  // Depends on the withdrawal's own judgement of the account, not on the marks in the list.
  const nextButton = (
    <Button
      variant="primary"
      icon={<ArrowRight />}
      disabled={!withdrawal.hasUsableAccount}
      onClick={() => withdrawal.show('amount')}
    >
      Proximo
    </Button>
  );

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<Landmark />}
      title="Selecionar conta de destino"
      subtitle="Escolha a conta que vai receber o valor do saque."
      footerLeft={hasAccounts && addButton}
      secondaryActions={hasAccounts && nextButton}
      hideSaveButton
      onClose={withdrawal.close}
    >
      <WhenRead reads={[accounts]} failureText="Não foi possível carregar as contas.">
        {hasAccounts ? (
          <ul className="flex flex-col gap-2">
            {accounts.data?.map((account) => (
              <AccountEntry key={account.id} account={account} withdrawal={withdrawal} />
            ))}
          </ul>
        ) : (
          <EmptyState
            icon={<Landmark />}
            title="Nenhuma conta cadastrada"
            description="Cadastre uma conta Pix ou transferencia bancaria para receber os saques da carteira."
          >
            {addButton}
          </EmptyState>
        )}
      </WhenRead>
    </FormModal>
  );
}

function AccountEntry({ account, withdrawal }: { account: ContaBancariaCarteira; withdrawal: Withdrawal }) {
  // One per entry, so the busy label appears on the account being deleted and not on its
  // neighbours.
  const deletion = useSave();
  // With no account chosen this compares the id with undefined, and no entry is marked.
  const isChosen = account.id === withdrawal.account?.id;
  const Mark = isChosen ? CircleCheck : Circle;

  function remove() {
    void deletion.run({
      async write() {
        await excluirContaBancaria(account.id);
        // Placed after the await: a refused deletion throws before it and leaves the choice
        // standing. On success the withdrawal is not left pointing at an account that is gone.
        withdrawal.chooseAccount(null);
      },
      success: ['Conta bancaria excluida', 'A conta foi removida da carteira.'],
      failure: gatewayFailure('Erro ao excluir conta bancaria', 'Não foi possível excluir a conta bancaria.'),
      refresh: refreshAccounts,
    });
  }

  // The area that chooses the account and the edit and delete buttons are siblings. HTML does not
  // allow a button inside a button, and this way a click on Editar or Excluir does not choose the
  // account as well. Clicking a chosen entry sends the same id again; it does not undo the choice.
  return (
    <li
      className={classes(
        'flex rounded-control border transition-colors max-sm:flex-col sm:items-center',
        isChosen ? 'border-accent bg-accent-soft' : 'border-line-strong hover:bg-canvas',
      )}
    >
      <button
        type="button"
        aria-pressed={isChosen}
        onClick={() => withdrawal.chooseAccount(account.id)}
        className="flex min-w-0 flex-1 items-start gap-3 rounded-control p-3 text-left"
      >
        <Mark className={classes('size-5 shrink-0', isChosen ? 'text-accent' : 'text-edge')} />
        <AccountSummary account={account}>
          <Badge>{account.tipo_destino === 'pix' ? 'Pix' : 'Bancaria'}</Badge>
          {account.principal && <Badge>Principal</Badge>}
        </AccountSummary>
      </button>
      <div className="flex justify-end gap-1 px-2 max-sm:pb-2">
        <Button variant="quiet" size="sm" icon={<Pencil />} onClick={() => withdrawal.editAccount(account)}>
          Editar
        </Button>
        <Button variant="quiet" size="sm" icon={<Trash />} busy={deletion.isSaving && 'Excluindo...'} onClick={remove}>
          Excluir
        </Button>
      </div>
    </li>
  );
}
