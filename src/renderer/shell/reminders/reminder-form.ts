import { localDay } from '../../data/days.ts';
import type { CheckedForm } from '../form/use-form.ts';
import type { Reminder, ReminderPayload, ReminderRepetition, ReminderTag } from './lembretes-record.ts';

/** What the form shows; what isn't chosen is an empty text. */
export interface ReminderForm {
  nome: string;
  descricao: string;
  etiqueta: ReminderTag | '';
  todo_dia: boolean;
  data_inicio: string;
  data_fim: string;
  repeticao: ReminderRepetition;
  data_fim_repeticao: string;
  notificar_sistema: boolean;
  notificar_whatsapp: boolean;
}

export function emptyReminder(day: string = localDay(new Date())): ReminderForm {
  return {
    nome: '',
    descricao: '',
    etiqueta: '',
    todo_dia: false,
    data_inicio: day,
    data_fim: '',
    repeticao: 'nunca',
    data_fim_repeticao: '',
    notificar_sistema: true,
    notificar_whatsapp: false,
  };
}

export function reminderFormOf(reminder: Reminder): ReminderForm {
  return {
    nome: reminder.nome,
    descricao: reminder.descricao ?? '',
    etiqueta: reminder.etiqueta ?? '',
    todo_dia: reminder.todo_dia,
    data_inicio: dayOf(reminder.data_inicio),
    data_fim: dayOf(reminder.data_fim),
    repeticao: reminder.repeticao,
    data_fim_repeticao: dayOf(reminder.data_fim_repeticao),
    notificar_sistema: reminder.notificar_sistema ?? true,
    notificar_whatsapp: reminder.notificar_whatsapp ?? false,
  };
}

/** The body is still a form: what was changed in it is laid over the stored reminder before `reminderPayload` is sent. */
export function checkReminder(form: ReminderForm): CheckedForm<ReminderForm, ReminderForm> {
  return { body: form, errors: reminderDateErrors(form) };
}

/** Only what the form shows counts: the end of a repetition that was turned off again would still end the reminder. */
export function reminderPayload(form: ReminderForm): ReminderPayload {
  const { descricao, etiqueta, data_fim, data_fim_repeticao, ...always } = form;
  return {
    ...always,
    ...(descricao && { descricao }),
    ...(etiqueta && { etiqueta }),
    ...(data_fim && { data_fim }),
    ...(data_fim_repeticao && form.repeticao !== 'nunca' && { data_fim_repeticao }),
  };
}

export function canSaveReminder(form: ReminderForm): boolean {
  return form.nome.trim() !== '' && Object.keys(reminderDateErrors(form)).length === 0;
}

type ReminderDateErrors = Partial<Record<'data_inicio' | 'data_fim' | 'data_fim_repeticao', string>>;

/** With these dates the reminder would show on no day, and could never be found again. */
export function reminderDateErrors(form: ReminderForm): ReminderDateErrors {
  const errors: ReminderDateErrors = {};
  const { todo_dia, data_inicio, data_fim, data_fim_repeticao, repeticao } = form;
  if (todo_dia) return errors;
  if (!data_inicio) errors.data_inicio = 'Informe a data de início.';
  if (data_fim && data_fim < data_inicio) errors.data_fim = BEFORE_START;
  if (repeticao !== 'nunca' && data_fim_repeticao && data_fim_repeticao < data_inicio) {
    errors.data_fim_repeticao = BEFORE_START;
  }
  return errors;
}

/** Tells of the months in which a monthly reminder is silent. */
export function missingMonthsHint({ repeticao, data_inicio }: ReminderForm): string | undefined {
  const day = Number(data_inicio.slice(-2));
  if (repeticao !== 'mensal' || day < 29) return undefined;
  return `Só aparece nos meses que têm o dia ${day}.`;
}

const BEFORE_START = 'Não pode ser antes da data de início.';

const dayOf = (date: string | null | undefined) => date?.slice(0, 10) ?? '';
