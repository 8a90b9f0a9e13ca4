import { useState } from 'react';
import { listarSaques, resumoCarteiraQuery, saquesQuery, solicitarSaque } from '../../../data/company/carteira.ts';
import type { ContaBancariaCarteira } from '../../../data/company/carteira-record.ts';
import { parseReaisText } from '../../../data/money.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { gatewayFailure } from '../../verification/gateway-texts.ts';
import { isRefusedAccount } from '../accounts/payout-account-rules.ts';
import { useCreateOnce } from '../use-create-once.ts';
import type { Wallet } from '../use-wallet.ts';
import { amountWarning, hasComeToNothing } from './withdrawal-rules.ts';

export type Withdrawal = ReturnType<typeof useWithdrawal>;

/** A withdrawal on its way through the dialogs: first its account, which may have to be entered, then its amount. */
export function useWithdrawal({ summary, accounts, withdrawals }: Wallet) {
  const [dialog, show] = useState<'account' | 'amount' | null>(null);
  const [accountForm, setAccountForm] = useState<{ account?: ContaBancariaCarteira } | null>(null);
  const [accountId, chooseAccount] = useState<string | null>(null);
  const [amountText, setAmountText] = useState('');
  const once = useCreateOnce(listarSaques);
  const { run, isSaving } = useSave();

  const account = accounts.data?.find(({ id }) => id === accountId);
  const hasUsableAccount = accountId !== null && !(account && isRefusedAccount(account));
  const centavos = parseReaisText(amountText);
  const warning = summary.data ? amountWarning(centavos, summary.data) : null;
  const canSend = hasUsableAccount && summary.data !== undefined && centavos > 0 && !warning;

  function close() {
    once.forget();
    show(null);
  }

  function send() {
    if (!canSend) return;
    void run({
      write: () =>
        once.create({
          known: withdrawals.data,
          send: () => solicitarSaque({ conta_bancaria_id: accountId, valor_centavos: centavos }),
          matches: ({ valor_centavos, status }) => valor_centavos === centavos && !hasComeToNothing(status),
        }),
      success: ['Saque solicitado', 'Sua solicitacao de saque foi registrada na carteira.'],
      failure: gatewayFailure('Erro ao solicitar saque', 'Não foi possível solicitar o saque.'),
      refresh: () =>
        Promise.all([
          queryClient.invalidateQueries(resumoCarteiraQuery()),
          queryClient.invalidateQueries(saquesQuery()),
        ]),
      onSaved() {
        close();
        setAmountText('');
        chooseAccount(null);
      },
    });
  }

  return {
    dialog,
    show,
    close,
    accountForm,
    addAccount() {
      show(null);
      setAccountForm({});
    },
    editAccount: (edited: ContaBancariaCarteira) => setAccountForm({ account: edited }),
    closeAccountForm: () => setAccountForm(null),
    takeSavedAccount({ id }: ContaBancariaCarteira) {
      chooseAccount(id);
      setAccountForm(null);
      show('account');
    },
    /** Absent also when the chosen one has left the list. */
    account,
    chooseAccount,
    hasUsableAccount,
    amountText,
    setAmountText,
    warning,
    canSend,
    send,
    isSending: isSaving,
  };
}
