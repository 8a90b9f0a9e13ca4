import type { ReminderTag } from './lembretes-record.ts';

export const REMINDER_TAG_DOT_CLASSES: Record<ReminderTag, string> = {
  Financeiro: 'bg-success',
  Clientes: 'bg-sky',
  Estoque: 'bg-warning',
  Equipe: 'bg-violet',
  Outros: 'bg-ink-faint',
};

export const REMINDER_TAG_BADGE_CLASSES: Record<ReminderTag, string> = {
  Financeiro: 'bg-success-soft text-success-ink',
  Clientes: 'bg-sky-soft text-sky-ink',
  Estoque: 'bg-warning-soft text-warning-ink',
  Equipe: 'bg-violet-soft text-violet-ink',
  Outros: 'bg-sunken text-ink-muted',
};

export function reminderTagDotClass(etiqueta?: ReminderTag | null): string {
  return (etiqueta && REMINDER_TAG_DOT_CLASSES[etiqueta]) || 'bg-accent';
}

export function reminderTagBadgeClass(etiqueta?: ReminderTag | null): string {
  return (etiqueta && REMINDER_TAG_BADGE_CLASSES[etiqueta]) || 'bg-accent-soft text-accent-ink';
}
