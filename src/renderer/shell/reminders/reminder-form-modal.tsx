import { BellPlus, Check, MessageCircle, Monitor } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { FormModal } from '../form/form-modal.tsx';
import { Button } from '../ui/button.tsx';
import { Field } from '../ui/fields/field.tsx';
import { Select } from '../ui/fields/select.tsx';
import { Switch } from '../ui/fields/switch.tsx';
import { TextArea } from '../ui/fields/text-area.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { PillFilter } from '../ui/pill-filter.tsx';
import {
  REMINDER_REPETITION_LABELS,
  REMINDER_TAGS,
  type Reminder,
  type ReminderRepetition,
  type ReminderTag,
} from './lembretes-record.ts';
import {
  canSaveReminder,
  emptyReminder,
  type ReminderForm,
  reminderDateErrors,
  reminderFormOf,
  reminderPayload,
} from './reminder-form.ts';
import { ReminderTagDot } from './reminder-tag-dot.tsx';
import { useSavedReminder } from './use-reminder-changes.ts';

interface ReminderFormModalProps {
  /** Null for a new one. */
  reminder: Reminder | null;
  /** The day that a new one begins on, yyyy-mm-dd. */
  day?: string;
  onClose: () => void;
}

export function ReminderFormModal({ reminder, day, onClose }: ReminderFormModalProps) {
  const [form, setForm] = useState(() => (reminder ? reminderFormOf(reminder) : emptyReminder(day)));
  const change = (changes: Partial<ReminderForm>) => setForm((before) => ({ ...before, ...changes }));
  const errors = reminderDateErrors(form);
  const saving = useSavedReminder();
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<BellPlus />}
      title={reminder ? 'Editar lembrete' : 'Novo lembrete'}
      subtitle={reminder ? reminder.nome : 'Preencha os dados abaixo'}
      saveText={reminder ? 'Salvar' : 'Criar lembrete'}
      loading={saving.isPending}
      disabled={!canSaveReminder(form)}
      onSave={() => saving.mutate({ id: reminder?.id, payload: reminderPayload(form) }, { onSuccess: onClose })}
      onClose={onClose}
    >
      <div className="space-y-4">
        <Field label="Nome" required>
          <TextField
            placeholder="Ex: Pagar fornecedor"
            value={form.nome}
            onChange={(event) => change({ nome: event.target.value })}
          />
        </Field>
        <Field label="Descrição">
          <TextArea
            placeholder="Detalhes adicionais..."
            value={form.descricao}
            onChange={(event) => change({ descricao: event.target.value })}
          />
        </Field>
        <div>
          <p className="mb-1.5 font-medium">Etiqueta</p>
          <PillFilter<ReminderTag | ''>
            label="Etiqueta"
            className="flex-wrap"
            choices={tagChoices}
            value={form.etiqueta}
            onValueChange={(etiqueta) => change({ etiqueta })}
          />
        </div>
        <div className="rounded-card bg-canvas px-4 py-2">
          <Switch checked={form.todo_dia} onCheckedChange={(todo_dia) => change({ todo_dia })}>
            <span>
              <span className="block font-medium">Ativo todos os dias</span>
              <span className="block text-xs text-ink-muted">Aparece todos os dias sem data específica</span>
            </span>
          </Switch>
          {!form.todo_dia && (
            <div className="mt-3 mb-2 grid gap-4 sm:grid-cols-2">
              <Field label="Data início" required error={errors.data_inicio}>
                <DateField value={form.data_inicio} onValueChange={(data_inicio) => change({ data_inicio })} />
              </Field>
              <Field label="Data fim" error={errors.data_fim}>
                <DateField value={form.data_fim} onValueChange={(data_fim) => change({ data_fim })} />
              </Field>
            </div>
          )}
        </div>
        <div className="grid gap-4 sm:grid-cols-2">
          <Field label="Repetição">
            <Select
              options={repetitionOptions}
              value={form.repeticao}
              onValueChange={(repeticao) => change({ repeticao })}
            />
          </Field>
          {form.repeticao !== 'nunca' && (
            <Field
              label="Até quando repetir"
              hint="Deixe em branco para repetir indefinidamente"
              error={errors.data_fim_repeticao}
            >
              <DateField
                value={form.data_fim_repeticao}
                onValueChange={(data_fim_repeticao) => change({ data_fim_repeticao })}
              />
            </Field>
          )}
        </div>
        <div>
          <p className="mb-1.5 font-medium">Onde avisar</p>
          <div className="flex gap-2">
            <ToggleButton
              icon={<Monitor />}
              pressed={form.notificar_sistema}
              onPressedChange={(notificar_sistema) => change({ notificar_sistema })}
            >
              Sistema
            </ToggleButton>
            <ToggleButton
              icon={<MessageCircle />}
              pressed={form.notificar_whatsapp}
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

const tagChoices = [
  { value: '' as const, label: 'Sem etiqueta' },
  ...REMINDER_TAGS.map((tag) => ({ value: tag, label: tag, icon: <ReminderTagDot etiqueta={tag} /> })),
];

const repetitionOptions = Object.entries(REMINDER_REPETITION_LABELS).map(([value, label]) => ({
  value: value as ReminderRepetition,
  label,
}));

function DateField({ value, onValueChange }: { value: string; onValueChange: (day: string) => void }) {
  return <TextField type="date" value={value} onChange={(event) => onValueChange(event.target.value)} />;
}

interface ToggleButtonProps {
  icon: ReactNode;
  pressed: boolean;
  onPressedChange: (pressed: boolean) => void;
  children: ReactNode;
}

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
