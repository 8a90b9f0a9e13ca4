/*
 * Gives the demonstration's bar a weekly and a monthly reminder, both begun in the past through
 * addReminders.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { addReminders } from './lembretes.ts';

export function fillLembretes({ company }: DemoCompany): void {
  addReminders(company, [
    { nome: 'Reunião com a equipe do salão', etiqueta: 'Equipe', repeticao: 'semanal', daysAgo: 7 },
    { nome: 'Limpeza da coifa', etiqueta: 'Outros', repeticao: 'mensal', daysAgo: 20 },
  ]);
}
