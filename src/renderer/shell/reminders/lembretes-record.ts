/** Something to do on certain days. Dates are yyyy-mm-dd; what the server sends may carry a time behind it. */
export interface Reminder {
  id: string;
  nome: string;
  descricao?: string | null;
  etiqueta?: ReminderTag | null;
  /** It shows every day, whatever its dates. */
  todo_dia: boolean;
  data_inicio: string;
  /** The last day on which it may show. */
  data_fim?: string | null;
  repeticao: ReminderRepetition;
  /** The last day of the repetition; without one it goes on. */
  data_fim_repeticao?: string | null;
  notificar_sistema?: boolean;
  notificar_whatsapp?: boolean;
}

/** Replaces the whole record: a field that is left out is emptied. */
export type ReminderPayload = Omit<Reminder, 'id'>;

export type ReminderTag = (typeof REMINDER_TAGS)[number];
export const REMINDER_TAGS = ['Financeiro', 'Clientes', 'Estoque', 'Equipe', 'Outros'] as const;

export type ReminderRepetition = keyof typeof REMINDER_REPETITION_LABELS;
export const REMINDER_REPETITION_LABELS = {
  nunca: 'Nunca',
  diario: 'Todos os dias',
  semanal: 'Toda semana',
  quinzenal: 'A cada 2 semanas',
  mensal: 'A cada mês',
  anual: 'A cada ano',
};
