import { BanknoteArrowUp, Wallet as WalletIcon } from 'lucide-react';
import type { ResumoCarteira } from '../../data/company/carteira-record.ts';
import { formatCentavos } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { WhenRead } from '../frame/when-read.tsx';
import { GatewayBrandBadge } from '../verification/gateway-brand-badge.tsx';
import { AccountChoiceDialog } from './accounts/account-choice-dialog.tsx';
import { PayoutAccountModal } from './accounts/payout-account-modal.tsx';
import { useWallet } from './use-wallet.ts';
import { useWithdrawal } from './withdrawals/use-withdrawal.ts';
import { WithdrawalDialog } from './withdrawals/withdrawal-dialog.tsx';
import { WithdrawalHistory } from './withdrawals/withdrawal-history.tsx';

/** The money that customers paid online, and its way to the company's bank. */
export function WalletTab() {
  const wallet = useWallet();
  const withdrawal = useWithdrawal(wallet);
  const { summary } = wallet;
  const { dialog, accountForm } = withdrawal;

  return (
    <>
      <SectionCard
        icon={WalletIcon}
        title="Carteira da empresa"
        aside={
          <Button
            variant="primary"
            icon={<BanknoteArrowUp />}
            onClick={() => withdrawal.show('account')}
            className="max-sm:h-12 max-sm:w-full"
          >
            Solicitar saque
          </Button>
        }
      >
        <WhenRead
          reads={summary.hasFailed ? [summary] : []}
          failureText="Não foi possível carregar o saldo da carteira."
        >
          <Balances summary={summary.data} />
        </WhenRead>
      </SectionCard>
      <WithdrawalHistory withdrawals={wallet.withdrawals} />
      <GatewayBrandBadge />

      {dialog === 'account' && <AccountChoiceDialog accounts={wallet.accounts} withdrawal={withdrawal} />}
      {dialog === 'amount' && <WithdrawalDialog summary={summary} withdrawal={withdrawal} />}
      {accountForm && (
        <PayoutAccountModal
          account={accountForm.account}
          accounts={wallet.accounts.data}
          company={wallet.company}
          onClose={withdrawal.closeAccountForm}
          onSaved={withdrawal.takeSavedAccount}
        />
      )}
    </>
  );
}

function Balances({ summary }: { summary: ResumoCarteira | undefined }) {
  return (
    <div className="grid gap-3 sm:grid-cols-3">
      {BALANCES.map(([field, name, meaning]) => (
        <article key={field} aria-label={name} className="rounded-card bg-canvas px-4 py-3">
          <h3 className="font-medium">{name}</h3>
          <p className="money text-2xl font-semibold">{summary ? formatCentavos(summary[field] ?? 0) : '...'}</p>
          <p className="text-xs text-ink-muted">{meaning}</p>
        </article>
      ))}
    </div>
  );
}

const BALANCES = [
  ['saldo_disponivel_centavos', 'Saldo disponível', 'Valor pronto para saque'],
  ['saldo_em_saque_centavos', 'Em saque', 'Solicitacoes em andamento'],
  ['saldo_sacado_centavos', 'Total sacado', 'Historico de transferencias'],
] as const;
