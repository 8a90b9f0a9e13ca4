/*
 * Gives the demonstration's market three reminders of different rhythms. The start dates are
 * staggered: the weekly one, begun 13 days ago, comes round again the day after filling.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { addReminders } from './lembretes.ts';

export function fillLembretes({ company }: DemoCompany): void {
  addReminders(company, [
    { nome: 'Conferir a validade dos frios', etiqueta: 'Estoque', repeticao: 'semanal', daysAgo: 13 },
    { nome: 'Pagar o aluguel', etiqueta: 'Financeiro', repeticao: 'mensal', daysAgo: 40 },
    {
      nome: 'Ligar para quem deve no fiado',
      descricao: 'Começar pelos vencidos há mais tempo.',
      etiqueta: 'Clientes',
      repeticao: 'quinzenal',
      daysAgo: 10,
    },
  ]);
}
