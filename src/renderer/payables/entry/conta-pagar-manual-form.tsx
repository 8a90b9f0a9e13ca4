import { useQuery } from '@tanstack/react-query';
import { Receipt } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { nextDateForDayOfMonth } from '../../data/dates.ts';
import { localDay, todaySaoPaulo } from '../../data/days.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { DayPicker } from '../../shell/ui/fields/day-picker.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import type { NovaContaPagar } from '../conta-pagar-record.ts';
import { contasPagarKey, criarContaPagar } from '../contas-pagar.ts';
import { BackLink } from './back-link.tsx';
import {
  type BillForm,
  billBody,
  billFormOf,
  requiredErrors,
  staffError,
  type WhereHidden,
  withoutSalaryCategory,
} from './bill-form.ts';
import { PartyFields } from './party-fields.tsx';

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

  /** A salary falls due on its member's pay day, unless another date is chosen after the member. */
  function changeParty(changes: Partial<BillForm>) {
    const member = staff.find(({ id }) => id === changes.colaborador_id);
    const payDay = Number(member?.dia_pagamento_salario);
    form.change({ ...changes, ...(payDay && { vencimento: localDay(nextDateForDayOfMonth(payDay)) }) });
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
          <Field label="Vencimento" required>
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
