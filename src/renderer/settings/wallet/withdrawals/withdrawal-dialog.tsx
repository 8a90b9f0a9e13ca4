import { BanknoteArrowUp } from 'lucide-react';
import type { ContaBancariaCarteira, ResumoCarteira } from '../../../data/company/carteira-record.ts';
import { formatCentavos } from '../../../data/money.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyTextField } from '../../../shell/ui/fields/money-text-field.tsx';
import type { SettingsRead } from '../../frame/use-settings-read.ts';
import { WhenRead } from '../../frame/when-read.tsx';
import { AccountSummary } from '../accounts/account-summary.tsx';
import { accountNumber } from '../accounts/payout-account-rules.ts';
import type { Withdrawal } from './use-withdrawal.ts';

interface WithdrawalDialogProps {
  summary: SettingsRead<ResumoCarteira>;
  withdrawal: Withdrawal;
}

export function WithdrawalDialog({ summary, withdrawal }: WithdrawalDialogProps) {
  const minimum = summary.data?.saque_minimo_centavos ?? 0;
  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<BanknoteArrowUp />}
      title="Solicitar saque"
      subtitle="Defina o valor e confirme a conta de destino."
      saveText="Solicitar saque"
      disabled={!withdrawal.canSend}
      loading={withdrawal.isSending}
      onSave={withdrawal.send}
      onClose={withdrawal.close}
    >
      <WhenRead reads={[summary]} failureText="Não foi possível carregar o saldo da carteira.">
        <div className="flex flex-col gap-4">
          <div className="rounded-card bg-canvas px-4 py-3">
            <p className="font-medium">Saldo disponível</p>
            <p className="money text-2xl font-semibold">
              {formatCentavos(summary.data?.saldo_disponivel_centavos ?? 0)}
            </p>
            {minimum > 0 && <p className="text-xs text-ink-muted">Saque minimo: {formatCentavos(minimum)}</p>}
          </div>
          <Field label="Valor do saque" error={withdrawal.warning}>
            <MoneyTextField
              autoFocus
              size="lg"
              value={withdrawal.amountText}
              onValueChange={withdrawal.setAmountText}
            />
          </Field>
          <Destination account={withdrawal.account} onChange={() => withdrawal.show('account')} />
        </div>
      </WhenRead>
    </FormModal>
  );
}

function Destination({ account, onChange }: { account: ContaBancariaCarteira | undefined; onChange: () => void }) {
  return (
    <div className="flex flex-col gap-1.5">
      <div className="flex items-center justify-between gap-2">
        <h3 className="font-medium">Conta bancaria de destino</h3>
        <Button size="sm" onClick={onChange}>
          Alterar conta
        </Button>
      </div>
      <div className="rounded-card bg-canvas px-4 py-3">
        {account ? <AccountSummary account={account} /> : 'Nenhuma conta selecionada.'}
      </div>
      {account && (
        <p className="text-xs wrap-anywhere text-ink-muted">
          Destino selecionado: {account.nome_destinatario} -{' '}
          {account.tipo_destino === 'pix' ? account.chave_pix : accountNumber(account)}
        </p>
      )}
    </div>
  );
}
