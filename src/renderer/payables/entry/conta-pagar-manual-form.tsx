import { useQuery } from '@tanstack/react-query';
import { Receipt } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { queryClient } from '../../data/query-client.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { DayPicker } from '../../shell/ui/fields/day-picker.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { colaboradoresQuery, parcelasSalarioQuery } from '../../staff/colaboradores.ts';
import type { NovaContaPagar } from '../conta-pagar-record.ts';
import { contasPagarKey, contasPagarQuery, criarContaPagar } from '../contas-pagar.ts';
import { BackLink } from './back-link.tsx';
import {
  type BillForm,
  billBody,
  billFormOf,
  isSalary,
  requiredErrors,
  staffError,
  type WhereHidden,
  withoutSalaryCategory,
} from './bill-form.ts';
import { PartyFields } from './party-fields.tsx';
import { salaryDueDay } from './salary-due-day.ts';

interface ContaPagarManualFormProps {
  isOpen: boolean;
  /** Also after a save. */
  onClose: () => void;
  onVoltar: () => void;
  /** Where a saved bill is when the board doesn't show it. */
  whereHidden: WhereHidden;
}

/** One bill, typed by hand. */
export function ContaPagarManualForm({ isOpen, ...props }: ContaPagarManualFormProps) {
  return isOpen && <ManualForm {...props} />;
}

function ManualForm({ onClose, onVoltar, whereHidden }: Omit<ContaPagarManualFormProps, 'isOpen'>) {
  const [initial] = useState(() => ({ ...billFormOf(null, null), vencimento: todaySaoPaulo() }));
  const form = useForm({ initial, check: checkNewBill });
  const saving = useSave();
  const { data: staff = [] } = useQuery(colaboradoresQuery());
  const { data: bills } = useQuery(contasPagarQuery(''));

  /** A salary falls due on its member's pay day, unless another date is chosen after the member. */
  function changeParty(changes: Partial<BillForm>) {
    const member = staff.find(({ id }) => id === changes.colaborador_id);
    const payDay = Number(member?.dia_pagamento_salario);
    const vencimento = member && payDay && salaryDueDay({ id: member.id, payDays: [payDay] }, bills, todaySaoPaulo());
    form.change({ ...changes, ...(vencimento && { vencimento }) });
    if (member) void takeHalfSalaryDay(member.id, vencimento || form.values.vencimento);
  }

  /** The second pay day stands with the member's instalments, which not everybody may read. */
  async function takeHalfSalaryDay(id: string, shown: string) {
    const instalments = await queryClient.fetchQuery(parcelasSalarioQuery(id)).catch(() => []);
    const payDays = instalments.flatMap(({ dia_pagamento }) => dia_pagamento ?? []);
    if (payDays.length < 2) return;
    const due = salaryDueDay({ id, payDays }, bills, todaySaoPaulo());
    // Meanwhile the user may have chosen somebody else, or a date.
    form.change(({ colaborador_id, vencimento }) =>
      colaborador_id === id && vencimento === shown ? { vencimento: due } : {},
    );
  }

  function save() {
    if (!form.validate((message) => toast.error('Atenção', message))) return;
    void saving.run({
      write: (once) => criarContaPagar(once(form.body)),
      success: ['Conta criada', whereHidden(form.body) ?? 'Conta a pagar criada com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro ao criar conta a pagar.'),
      refresh: [contasPagarKey],
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<Receipt />}
      title="Nova Conta - Manual"
      subtitle="Preencha os dados da conta manualmente"
      saveText="Criar Conta"
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <BackLink onClick={onVoltar} />
      <div ref={form.ref} className="space-y-4">
        <Field label="Descrição" required error={form.errors.descricao}>
          <TextField data-focus placeholder="Ex: Aluguel da loja - Janeiro/2025" {...form.text('descricao')} />
        </Field>
        <div className="grid gap-4 sm:grid-cols-2">
          <Field label="Valor" required error={form.errors.valorCentavos}>
            <MoneyField {...form.field('valorCentavos')} />
          </Field>
          <Field
            label="Vencimento"
            required
            hint={isSalary(form.values) && 'O salário conta para o mês do vencimento.'}
          >
            <DayPicker {...form.field('vencimento')} />
          </Field>
        </div>
        <PartyFields
          values={form.values}
          error={form.errors.colaborador_id}
          onChange={changeParty}
          salaryClearsCategory
        />
        <Field label="Observações">
          <TextArea rows={2} placeholder="Observações adicionais (opcional)" {...form.text('observacoes')} />
        </Field>
      </div>
    </FormModal>
  );
}

type NewBillForm = BillForm & { vencimento: string };

function checkNewBill(form: NewBillForm): CheckedForm<NewBillForm, NovaContaPagar> {
  const { vencimento } = form;
  return {
    body: { ...withoutSalaryCategory(billBody(form)), vencimento, status: 'pendente', tipo: 'manual' },
    errors: { ...requiredErrors(form), colaborador_id: staffError(form) },
  };
}
