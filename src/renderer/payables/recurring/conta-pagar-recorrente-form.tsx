import { CalendarSync } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { typedDay } from '../../data/days.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { classes } from '../../shell/ui/classes.ts';
import { Confirmation, ConfirmationAction } from '../../shell/ui/dialogs/confirmation.tsx';
import { DayPicker } from '../../shell/ui/fields/day-picker.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { ContaPagarRecorrente, Frequencia } from '../conta-recorrente-record.ts';
import { atualizarContaPagarRecorrente, criarContaPagarRecorrente, refreshRules } from '../contas-recorrentes.ts';
import { BackLink } from '../entry/back-link.tsx';
import { PartyFields } from '../entry/party-fields.tsx';
import { checkRule, MADE_BILLS_HINT, ruleFormOf } from './rule-form.ts';

interface ContaPagarRecorrenteFormProps {
  isOpen: boolean;
  /** Also after a save. */
  onClose: () => void;
  onVoltar: () => void;
  /** None for a new rule. */
  initialData?: ContaPagarRecorrente;
}

/** A rule by which a bill comes again. */
export function ContaPagarRecorrenteForm({ isOpen, ...props }: ContaPagarRecorrenteFormProps) {
  return isOpen && <OpenRuleForm key={props.initialData?.id} {...props} />;
}

function OpenRuleForm({ onClose, onVoltar, initialData: regra }: Omit<ContaPagarRecorrenteFormProps, 'isOpen'>) {
  const [initial] = useState(() => ruleFormOf(regra ?? null));
  const form = useForm({ initial, check: checkRule });
  const { frequencia, dias_semana } = form.values;
  const [hasFailed, setFailed] = useState(false);
  const saving = useSave();

  function save() {
    if (!form.validate((message) => toast.error('Atenção', message))) return;
    void saving.run({
      write: (once) =>
        regra
          ? form.sendChanges((changes) =>
              atualizarContaPagarRecorrente(regra.id, (stored) => ({
                ...checkRule(ruleFormOf(stored)).body,
                ...changes,
              })),
            )
          : criarContaPagarRecorrente(once(form.body)),
      success: regra ? undefined : 'Conta recorrente criada com sucesso!',
      failure: (error) =>
        regra
          ? setFailed(true)
          : toast.error('Erro ao criar conta recorrente', apiErrorMessage(error, 'Tente novamente')),
      refresh: refreshRules,
      onSaved: onClose,
    });
  }

  function turnDay(day: number) {
    const others = dias_semana.filter((one) => one !== day);
    form.change({ dias_semana: others.length < dias_semana.length ? others : [...dias_semana, day] });
  }

  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<CalendarSync />}
      title={regra ? 'Editar Conta Recorrente' : 'Nova Conta Recorrente'}
      subtitle="Configure contas automáticas com recorrência"
      saveText={regra ? 'Salvar alterações' : 'Criar Recorrência'}
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <BackLink onClick={onVoltar} />
      <div ref={form.ref} className="space-y-4">
        {regra && <p className="text-ink-muted">{MADE_BILLS_HINT}</p>}
        <Field label="Descrição" required error={form.errors.descricao}>
          <TextField data-focus placeholder="Ex: Aluguel, Internet" {...form.text('descricao')} />
        </Field>
        <div className="grid gap-4 sm:grid-cols-3">
          <Field label="Valor" required error={form.errors.valorCentavos}>
            <MoneyField {...form.field('valorCentavos')} />
          </Field>
          <Field label="Frequência" required>
            <Select options={frequencies} {...form.field('frequencia')} />
          </Field>
          {frequencia === 'mensal' && (
            <Field label="Dia do mês">
              <TextField
                type="number"
                inputMode="numeric"
                min={1}
                max={31}
                value={form.values.dia}
                onChange={(event) => form.change({ dia: typedDay(event.target.value) })}
              />
            </Field>
          )}
          {frequencia === 'anual' && (
            <Field label="Data de início">
              <DayPicker {...form.field('primeira_data')} />
            </Field>
          )}
        </div>
        <div>
          <p className="mb-1.5 text-ink-muted">
            Defina uma <strong>data final</strong> para encerrar a recorrência automaticamente. Deixe em branco para
            recorrência contínua.
          </p>
          <Field label="Data final (opcional)" className="sm:w-60">
            <DayPicker canClear emptyText="Sem data final" {...form.field('fim_data')} />
          </Field>
        </div>
        {frequencia === 'semanal' && (
          <fieldset>
            <legend className="mb-1.5 font-medium">Dias da semana</legend>
            <div className="flex flex-wrap gap-1.5">
              {weekdays.map((name, day) => (
                <button
                  key={name}
                  type="button"
                  aria-pressed={dias_semana.includes(day)}
                  className={classes(
                    'h-10 min-w-12 rounded-full px-3 font-medium',
                    'bg-sunken text-ink-muted hover:text-ink aria-pressed:bg-accent aria-pressed:text-white',
                  )}
                  onClick={() => turnDay(day)}
                >
                  {name}
                </button>
              ))}
            </div>
          </fieldset>
        )}
        <PartyFields values={form.values} onChange={form.change} salaryClearsCategory />
        <Field label="Observações">
          <TextArea rows={2} {...form.text('observacoes')} />
        </Field>
      </div>
      <Confirmation open={hasFailed} onOpenChange={setFailed} title="Erro ao atualizar recorrente">
        <ConfirmationAction data-focus>OK</ConfirmationAction>
      </Confirmation>
    </FormModal>
  );
}

const frequencies: { value: Frequencia; label: string }[] = [
  { value: 'mensal', label: 'Mensal' },
  { value: 'semanal', label: 'Semanal' },
  { value: 'anual', label: 'Anual' },
];

const weekdays = ['Dom', 'Seg', 'Ter', 'Qua', 'Qui', 'Sex', 'Sáb'];
