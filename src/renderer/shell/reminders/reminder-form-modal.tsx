/*
 * Creates or edits a reminder in a modal form. `useForm` holds the values and errors, starting
 * from the given reminder or from an empty one on `day`, and the fields write back to it. On
 * saving, the values are validated and turned into a payload by `reminderPayload`, then sent
 * through `criarLembrete` or `atualizarLembrete`. `useSave` runs that request and takes the texts
 * for its outcome, the queries in `changedByReminder` to refresh and the closing of the modal.
 */
import { BellPlus, Check, MessageCircle, Monitor } from 'lucide-react';
import type { ReactNode } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { FormModal } from '../form/form-modal.tsx';
import { useForm } from '../form/use-form.ts';
import { useSave } from '../form/use-save.ts';
import { Button } from '../ui/button.tsx';
import { DateField } from '../ui/fields/date-field.tsx';
import { Field } from '../ui/fields/field.tsx';
import { Select } from '../ui/fields/select.tsx';
import { Switch } from '../ui/fields/switch.tsx';
import { TextArea } from '../ui/fields/text-area.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { PillFilter } from '../ui/pill-filter.tsx';
import { toast } from '../ui/toast.ts';
import { changedByReminder } from './changed-by-reminder.ts';
import { atualizarLembrete, criarLembrete } from './lembretes.ts';
import {
  REMINDER_REPETITION_LABELS,
  REMINDER_TAGS,
  type Reminder,
  type ReminderRepetition,
  type ReminderTag,
} from './lembretes-record.ts';
import {
  canSaveReminder,
  checkReminder,
  emptyReminder,
  missingMonthsHint,
  reminderFormOf,
  reminderPayload,
} from './reminder-form.ts';
import { ReminderTagDot } from './reminder-tag-dot.tsx';

interface ReminderFormModalProps {
  /** Null for a new one. */
  reminder: Reminder | null;
  /** The day that a new one begins on, yyyy-mm-dd. */
  day?: string;
  /**
   * Called when the modal is dismissed and also, through `onSaved`, after a save.
   */
  onClose: () => void;
}

export function ReminderFormModal({ reminder, day, onClose }: ReminderFormModalProps) {
  // `day` counts only for a new reminder; an edited one starts from its own dates.
  const form = useForm({
    initial: reminder ? reminderFormOf(reminder) : emptyReminder(day),
    check: checkReminder,
    showsErrorsAtOnce: true,
  });
  const { values, errors, change } = form;
  const saving = useSave();

  // Serves both cases: whether `reminder` is null decides the request and the success text.
  // Nothing is returned, as the outcome reaches the user through toasts and the closing of the
  // modal.
  function save() {
    // Stops before any request when the values don't pass.
    if (!form.validate()) return;
    void saving.run({
      // The route replaces the whole record, so an edit lays its changes over the reminder as just
      // read from the server, not as it was when the modal opened. If only `nome` was changed here
      // while someone else rewrote the description, the new name goes out with their description.
      // A new reminder has nothing stored to merge with and is made from the form's body.
      write: (once) =>
        reminder
          ? form.sendChanges((changes) =>
              atualizarLembrete(reminder.id, (stored) => reminderPayload({ ...reminderFormOf(stored), ...changes })),
            )
          : criarLembrete(once(reminderPayload(form.body))),
      success: reminder ? 'Lembrete atualizado' : 'Lembrete criado',
      // The title is fixed and the reason from the error goes below it. The modal stays open,
      // since only `onSaved` closes it here.
      failure: (error) => toast.error('Erro ao salvar lembrete', apiErrorMessage(error)),
      refresh: changedByReminder,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<BellPlus />}
      title={reminder ? 'Editar lembrete' : 'Novo lembrete'}
      subtitle={reminder ? reminder.nome : 'Preencha os dados abaixo'}
      saveText={reminder ? 'Salvar' : 'Criar lembrete'}
      loading={saving.isSaving}
      disabled={!canSaveReminder(values)}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <Field label="Nome" required>
          <TextField placeholder="Ex: Pagar fornecedor" {...form.text('nome')} />
        </Field>
        <Field label="Descrição">
          <TextArea placeholder="Detalhes adicionais..." {...form.text('descricao')} />
        </Field>
        <div>
          <p className="mb-1.5 font-medium">Etiqueta</p>
          <PillFilter<ReminderTag | ''>
            label="Etiqueta"
            className="flex-wrap"
            choices={tagChoices}
            {...form.field('etiqueta')}
          />
        </div>
        <div className="rounded-card bg-canvas px-4 py-2">
          <Switch checked={values.todo_dia} onCheckedChange={(todo_dia) => change({ todo_dia })}>
            <span>
              <span className="block font-medium">Ativo todos os dias</span>
              <span className="block text-xs text-ink-muted">Aparece todos os dias sem data específica</span>
            </span>
          </Switch>
          {!values.todo_dia && (
            <div className="mt-3 mb-2 grid gap-4 sm:grid-cols-2">
              <Field label="Data início" required hint={missingMonthsHint(values)} error={errors.data_inicio}>
                <DateField {...form.field('data_inicio')} />
              </Field>
              <Field label="Data fim" error={errors.data_fim}>
                <DateField {...form.field('data_fim')} />
              </Field>
            </div>
          )}
        </div>
        <div className="grid gap-4 sm:grid-cols-2">
          <Field label="Repetição">
            <Select options={repetitionOptions} {...form.field('repeticao')} />
          </Field>
          {values.repeticao !== 'nunca' && (
            <Field
              label="Até quando repetir"
              hint="Deixe em branco para repetir indefinidamente"
              error={errors.data_fim_repeticao}
            >
              <DateField {...form.field('data_fim_repeticao')} />
            </Field>
          )}
        </div>
        <div>
          <p className="mb-1.5 font-medium">Onde avisar</p>
          <div className="flex gap-2">
            <ToggleButton
              icon={<Monitor />}
              pressed={values.notificar_sistema}
              onPressedChange={(notificar_sistema) => change({ notificar_sistema })}
            >
              Sistema
            </ToggleButton>
            <ToggleButton
              icon={<MessageCircle />}
              pressed={values.notificar_whatsapp}
              onPressedChange={(notificar_whatsapp) => change({ notificar_whatsapp })}
            >
              WhatsApp
            </ToggleButton>
          </div>
          <p className="mt-1.5 text-xs text-ink-muted">Escolha como deseja ser notificado no dia do lembrete</p>
        </div>
      </div>
    </FormModal>
  );
}

/**
 * The first choice stands for no tag. `as const` keeps its value a literal, so that the list fits
 * the `ReminderTag | ''` of the filter; the others follow the order of `REMINDER_TAGS`.
 */
const tagChoices = [
  { value: '' as const, label: 'Sem etiqueta' },
  ...REMINDER_TAGS.map((tag) => ({ value: tag, label: tag, icon: <ReminderTagDot etiqueta={tag} /> })),
];

/**
 * `Object.entries` types its keys as plain strings. The cast holds because `ReminderRepetition` is
 * made from the keys of this same object, so a repetition added there appears here too.
 */
const repetitionOptions = Object.entries(REMINDER_REPETITION_LABELS).map(([value, label]) => ({
  value: value as ReminderRepetition,
  label,
}));

interface ToggleButtonProps {
  icon: ReactNode;
  /**
   * Held by the parent; the button keeps no state of its own.
   */
  pressed: boolean;
  onPressedChange: (pressed: boolean) => void;
  children: ReactNode;
}

/**
 * A click reports the opposite of `pressed`, and the look changes once the parent passes the new
 * value in. A check takes the place of the icon while it is on, so that colour isn't the only
 * sign.
 */
function ToggleButton({ icon, pressed, onPressedChange, children }: ToggleButtonProps) {
  return (
    <Button
      aria-pressed={pressed}
      icon={pressed ? <Check /> : icon}
      className={pressed ? 'bg-accent-soft text-accent-ink' : 'text-ink-muted'}
      onClick={() => onPressedChange(!pressed)}
    >
      {children}
    </Button>
  );
}
