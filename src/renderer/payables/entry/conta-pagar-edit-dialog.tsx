import { Receipt } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { parseDateValue } from '../../data/dates.ts';
import { localDay } from '../../data/days.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { queryClient } from '../../data/query-client.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { DayPicker } from '../../shell/ui/fields/day-picker.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { comissoesKey } from '../../staff/comissoes.ts';
import { SalaryAdvances } from '../../staff/payments/salary-advances.tsx';
import { useOpenAdvances } from '../../staff/payments/use-open-advances.ts';
import type { ContaPagar, ContaPagarPayload, StatusContaPagar } from '../conta-pagar-record.ts';
import { atualizarContaPagar, contasPagarKey, excluirContaPagar, payOnce } from '../contas-pagar.ts';
import { useBillDeletion } from '../use-bill-deletion.tsx';
import {
  type BillForm,
  billBody,
  billFormOf,
  isSalary,
  requiredErrors,
  staffError,
  type WhereHidden,
} from './bill-form.ts';
import { PartyFields } from './party-fields.tsx';

interface ContaPagarEditDialogProps {
  /** Without one it is closed. */
  conta: ContaPagar | null;
  /** Also after a save or the deletion. */
  onClose: () => void;
  /** Where a saved bill is when the board doesn't show it. */
  whereHidden: WhereHidden;
}

/** Changes a bill, settles it or takes it off the board. */
export function ContaPagarEditDialog({ conta, ...props }: ContaPagarEditDialogProps) {
  return conta && <EditForm key={conta.id} conta={conta} {...props} />;
}

function EditForm({ conta, onClose, whereHidden }: ContaPagarEditDialogProps & { conta: ContaPagar }) {
  const form = useForm({ initial: editFormOf(conta), check: checkEdit });
  const { values } = form;
  // A server that knows no `vale_ids` would leave the advances open, and they would come off twice.
  const mayTakeAdvances = conta.vale_ids !== undefined && values.status === 'pago' && isSalary(values);
  /** The advances of an earlier try: it may have taken them off, although its answer is missing. */
  const [triedVales, setTriedVales] = useState<string[]>([]);
  const open = useOpenAdvances(mayTakeAdvances ? values.colaborador_id : '', triedVales);
  // Whoever pays a salary takes the advances off. One that was paid already has taken off what it should.
  const wasPaid = conta.status === 'pago';
  const taken = open.advances.filter(({ id }) => values.switchedVales.includes(id) === wasPaid);
  const advances = taken.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const saving = useSave();
  const deletion = useBillDeletion({
    title: 'Excluir Conta a Pagar',
    description: `Tem certeza que deseja excluir a conta "${conta.descricao}"? Esta ação não pode ser desfeita.`,
    save: {
      write: () => excluirContaPagar(conta.id),
      success: 'Conta excluída',
      failure: (error) => toastApiError(toast.error, error, 'Erro ao excluir conta a pagar.'),
      refresh: refreshBills,
      onSaved: onClose,
    },
  });

  function save() {
    if (!form.validate((message) => toast.error('Atenção', message))) return;
    if (advances > 0 && totalCentavos(values) < advances) {
      toast.error('Atenção', 'Os vales passam do salário. Desmarque algum.');
      return;
    }
    const vale_ids = taken.map(({ id }) => id);
    const takenOff = advances > 0 && { desconto: ((values.desconto ?? 0) + advances) / 100, vale_ids };
    setTriedVales(vale_ids);
    const place = whereHidden(form.body);
    const write = () =>
      form.sendChanges((changes) =>
        atualizarContaPagar(conta.id, (stored) => ({
          ...checkEdit(editFormOf(stored)).body,
          ...changes,
          ...takenOff,
        })),
      );
    void saving.run({
      write: () => (values.status === 'pago' && !wasPaid ? payOnce(conta.id, write) : write()),
      success: place ? ['Conta atualizada', place] : 'Conta atualizada',
      failure: (error) => toastApiError(toast.error, error, 'Erro ao atualizar conta a pagar.'),
      refresh: refreshBills,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<Receipt />}
      title="Editar Conta"
      subtitle="Atualize os dados da conta a pagar"
      saveText="Salvar Alterações"
      loading={saving.isSaving}
      isDeleting={deletion.isDeleting}
      disabled={deletion.isDeleting || (open.isAwaited && !wasPaid)}
      showDelete
      onDelete={deletion.ask}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <Field label="Descrição" required error={form.errors.descricao}>
          <TextField placeholder="Ex: Aluguel da loja - Janeiro/2025" {...form.text('descricao')} />
        </Field>
        <div className="grid gap-4 sm:grid-cols-3">
          <Field label="Valor" required error={form.errors.valorCentavos}>
            <MoneyField {...form.field('valorCentavos')} />
          </Field>
          <Field label="Vencimento" required>
            <DayPicker {...form.field('vencimento')} />
          </Field>
          <Field label="Status" required>
            <Select options={statuses} placeholder="Status..." {...form.field('status')} />
          </Field>
        </div>
        <PartyFields values={values} error={form.errors.colaborador_id} onChange={form.change} />
        <fieldset>
          <legend className="mb-2 font-semibold">Encargos e Ajustes</legend>
          <div className="grid grid-cols-2 gap-4 sm:grid-cols-4">
            {charges.map(([name, label]) => (
              <Field key={name} label={label} className="flex flex-col justify-end">
                <MoneyField {...form.field(name)} />
              </Field>
            ))}
          </div>
        </fieldset>
        <SalaryAdvances
          open={open}
          taken={taken}
          onToggle={(id) =>
            form.change(({ switchedVales: ids }) => ({
              switchedVales: ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id],
            }))
          }
        />
        <BillTotal values={values} advances={advances} />
        {values.status === 'pago' && conta.data_pagamento && (
          <Field
            label="Data de Pagamento"
            hint={'Esta data é definida automaticamente quando o status é alterado para "Pago"'}
          >
            <TextField readOnly disabled value={paymentTime(conta.data_pagamento)} />
          </Field>
        )}
        <Field label="Observações">
          <TextArea rows={2} placeholder="Observações adicionais (opcional)" {...form.text('observacoes')} />
        </Field>
      </div>
      {deletion.question}
    </FormModal>
  );
}

/** The board moves before the dialog closes, or the next click would take the card that comes into another's place. */
function refreshBills(): Promise<void> {
  void queryClient.invalidateQueries({ queryKey: comissoesKey });
  return queryClient.invalidateQueries({ queryKey: contasPagarKey });
}

function BillTotal({ values, advances }: { values: EditBillForm; advances: number }) {
  const { valorCentavos, desconto, status } = values;
  const added = addedCentavos(values);
  const rows: [label: string, text: string, isShown: boolean][] = [
    ['Valor Original:', formatCentavos(valorCentavos ?? 0), true],
    ['Encargos (+):', `+ ${formatCentavos(added)}`, added > 0],
    ['Desconto (-):', `- ${formatCentavos(desconto ?? 0)}`, Boolean(desconto)],
    ['Vales (-):', `- ${formatCentavos(advances)}`, advances > 0],
  ];
  const isPaid = status === 'pago';
  return (
    <dl className="space-y-1 rounded-card bg-canvas px-4 py-3">
      {rows
        .filter(([, , isShown]) => isShown)
        .map(([label, text]) => (
          <div key={label} className="flex justify-between gap-4 text-ink-muted">
            <dt>{label}</dt>
            <dd className="money">{text}</dd>
          </div>
        ))}
      <div className="flex items-baseline justify-between gap-4 text-base font-semibold">
        <dt>{isPaid ? 'Total Pago:' : 'Total a Pagar:'}</dt>
        <dd className={`money ${isPaid ? 'text-success-ink' : 'text-accent-ink'}`}>
          {formatCentavos(totalCentavos(values) - advances)}
        </dd>
      </div>
    </dl>
  );
}

interface EditBillForm extends BillForm {
  vencimento: string;
  status: StatusContaPagar;
  juros: number | null;
  multa: number | null;
  desconto: number | null;
  outros_encargos: number | null;
  /** The advances whose tick was changed by hand. */
  switchedVales: string[];
}

function editFormOf(conta: ContaPagar): EditBillForm {
  const amount = (reais: number | null | undefined) => toCentavos(reais) || null;
  return {
    ...billFormOf(conta, amount(conta.valor)),
    vencimento: localDay(parseDateValue(conta.vencimento) ?? new Date()),
    status: conta.status || 'pendente',
    juros: amount(conta.juros),
    multa: amount(conta.multa),
    desconto: amount(conta.desconto),
    outros_encargos: amount(conta.outros_encargos),
    switchedVales: [],
  };
}

function checkEdit(form: EditBillForm): CheckedForm<EditBillForm, ContaPagarPayload> {
  const reais = (centavos: number | null) => (centavos ?? 0) / 100;
  return {
    body: {
      ...billBody(form),
      vencimento: form.vencimento,
      status: form.status,
      juros: reais(form.juros),
      multa: reais(form.multa),
      desconto: reais(form.desconto),
      outros_encargos: reais(form.outros_encargos),
    },
    errors: { ...requiredErrors(form), colaborador_id: staffError(form) },
  };
}

function addedCentavos({ juros, multa, outros_encargos }: EditBillForm): number {
  return (juros ?? 0) + (multa ?? 0) + (outros_encargos ?? 0);
}

/** Before advances come off. */
function totalCentavos(form: EditBillForm): number {
  return (form.valorCentavos ?? 0) + addedCentavos(form) - (form.desconto ?? 0);
}

function paymentTime(value: string): string {
  const date = parseDateValue(value);
  return date ? paymentFormat.format(date).replace(',', '') : value;
}

const paymentFormat = new Intl.DateTimeFormat('pt-BR', {
  day: '2-digit',
  month: '2-digit',
  year: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
});

const statuses: { value: StatusContaPagar; label: string }[] = [
  { value: 'pendente', label: 'Pendente' },
  { value: 'vencendo', label: 'Vencendo' },
  { value: 'vencida', label: 'Vencida' },
  { value: 'pago', label: 'Pago' },
];

const charges = [
  ['juros', 'Juros'],
  ['multa', 'Multa'],
  ['desconto', 'Desconto'],
  ['outros_encargos', 'Outros encargos (Comissões etc...)'],
] as const;
