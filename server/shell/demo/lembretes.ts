/*
 * Stores the demonstration's reminders, with start dates counted back from the day of filling, so
 * that the examples never grow stale.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { ReminderPayload } from '../../../src/renderer/shell/reminders/lembretes-record.ts';
import type { Records } from '../../frame/records.ts';
import { lembretes } from '../records/lembretes.ts';

type Demonstrated = Required<Pick<ReminderPayload, 'nome' | 'etiqueta' | 'repeticao'>> & {
  descricao?: string;
  /**
   * Turned into data_inicio and not stored itself: 7 gives the same weekday one week earlier.
   */
  daysAgo: number;
};

export function addReminders(company: Records, reminders: Demonstrated[]): void {
  for (const { daysAgo, descricao = null, ...reminder } of reminders) {
    company.insert(lembretes, {
      ...reminder,
      descricao,
      todo_dia: false,
      data_inicio: todaySaoPaulo(new Date(Date.now() - daysAgo * DAY)),
      data_fim: null,
      data_fim_repeticao: null,
      notificar_sistema: true,
      notificar_whatsapp: false,
    });
  }
}

/**
 * In milliseconds. addReminders reads it when called, after the module has loaded.
 */
const DAY = 24 * 60 * 60 * 1000;
