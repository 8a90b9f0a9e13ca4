import { useQuery } from '@tanstack/react-query';
import { Landmark } from 'lucide-react';
import { criarContaBancaria, editarContaBancaria, listarContasBancarias } from '../../../data/company/carteira.ts';
import type { ContaBancariaCarteira } from '../../../data/company/carteira-record.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { OptionCard } from '../../frame/option-card.tsx';
import type { SettingsRead } from '../../frame/use-settings-read.ts';
import { WhenRead } from '../../frame/when-read.tsx';
import { gatewayFailure } from '../../verification/gateway-texts.ts';
import { useCreateOnce } from '../use-create-once.ts';
import { BankAccountFields } from './bank-account-fields.tsx';
import { banksQuery } from './banks.ts';
import {
  companyPixKeyHint,
  type HolderCompany,
  isCompleteAccount,
  PAYOUT_ACCOUNT_DEFAULTS,
  payoutAccountBody,
  payoutAccountFormOf,
} from './payout-account-form.ts';
import { payoutAccountTitle } from './payout-account-rules.ts';
import { refreshAccounts } from './refresh-accounts.ts';

interface PayoutAccountModalProps {
  /** Absent for a new one. */
  account?: ContaBancariaCarteira;
  /** Those that the wallet has. */
  accounts: ContaBancariaCarteira[] | undefined;
  company: SettingsRead<HolderCompany>;
  onClose: () => void;
  onSaved: (account: ContaBancariaCarteira) => void;
}

export function PayoutAccountModal({ account, accounts, company, onClose, onSaved }: PayoutAccountModalProps) {
  const holder = company.data ?? {};
  // The bank fields load the directory once they show.
  const { data: banks = [] } = useQuery({ ...banksQuery(), enabled: false });
  const form = useForm({
    initial: account ? payoutAccountFormOf(account) : PAYOUT_ACCOUNT_DEFAULTS,
    check: (values) => ({ body: payoutAccountBody(values, holder, banks), errors: {} }),
  });
  const { run, isSaving } = useSave();
  const once = useCreateOnce(listarContasBancarias);
  const isPix = form.values.tipo_destino === 'pix';

  const add = () =>
    once.create({
      known: accounts,
      send: () => criarContaBancaria(form.body),
      matches: (listed) => payoutAccountTitle(listed) === payoutAccountTitle({ ...listed, ...form.body }),
    });

  function save() {
    void run({
      write: () => (account ? editarContaBancaria(account.id, form.body) : add()),
      success: account
        ? ['Conta bancaria atualizada', 'A conta foi atualizada na carteira da empresa.']
        : ['Conta bancaria adicionada', 'A conta foi salva na carteira da empresa.'],
      failure: gatewayFailure('Erro ao salvar conta bancaria', 'Não foi possível salvar a conta bancaria.'),
      refresh: refreshAccounts,
      onSaved,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<Landmark />}
      title={account ? 'Editar conta bancaria' : 'Nova conta bancaria'}
      subtitle={
        account ? 'Atualize os dados da conta de destino.' : 'Cadastre um destino para receber os saques da carteira.'
      }
      saveText={account ? 'Salvar alteracoes' : 'Salvar conta bancaria'}
      disabled={!company.data || !isCompleteAccount(form.body)}
      loading={isSaving}
      onSave={save}
      onClose={onClose}
    >
      <WhenRead reads={[company]} failureText="Não foi possível carregar os dados da empresa.">
        <div ref={form.ref} className="grid gap-4 sm:grid-cols-2">
          <OptionCard
            name="Pix"
            description="Use a chave da propria empresa"
            isChosen={isPix}
            onClick={() => form.change({ tipo_destino: 'pix' })}
          />
          <OptionCard
            name="Transferencia bancaria"
            description="Conta para saque tradicional"
            isChosen={!isPix}
            onClick={() => form.change({ tipo_destino: 'transferencia_bancaria' })}
          />
          {isPix ? (
            <Field
              label="Chave Pix"
              required
              hint={`A chave Pix precisa ser o mesmo dado cadastrado na empresa: ${companyPixKeyHint(holder)}.`}
              className="sm:col-span-2"
            >
              <TextField placeholder="CNPJ, e-mail ou telefone da empresa" {...form.text('chave_pix')} />
            </Field>
          ) : (
            <BankAccountFields form={form} company={holder} />
          )}
        </div>
      </WhenRead>
    </FormModal>
  );
}
