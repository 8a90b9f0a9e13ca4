import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { ReminderPayload } from '../../../src/renderer/shell/reminders/lembretes-record.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { lembretes } from '../records/lembretes.ts';

type Demonstrated = Required<Pick<ReminderPayload, 'nome' | 'etiqueta' | 'repeticao'>> & {
  descricao?: string;
  daysAgo: number;
};

const reminders: Record<string, Demonstrated[]> = {
  [mercado]: [
    { nome: 'Conferir a validade dos frios', etiqueta: 'Estoque', repeticao: 'semanal', daysAgo: 13 },
    { nome: 'Pagar o aluguel', etiqueta: 'Financeiro', repeticao: 'mensal', daysAgo: 40 },
    {
      nome: 'Ligar para quem deve no fiado',
      descricao: 'Começar pelos vencidos há mais tempo.',
      etiqueta: 'Clientes',
      repeticao: 'quinzenal',
      daysAgo: 10,
    },
  ],
  [bar]: [
    { nome: 'Reunião com a equipe do salão', etiqueta: 'Equipe', repeticao: 'semanal', daysAgo: 7 },
    { nome: 'Limpeza da coifa', etiqueta: 'Outros', repeticao: 'mensal', daysAgo: 20 },
  ],
};

export function fillLembretes(store: Store): void {
  for (const [companyId, ofCompany] of Object.entries(reminders)) {
    for (const { daysAgo, descricao = null, ...reminder } of ofCompany) {
      store.company(companyId).insert(lembretes, {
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
}

const DAY = 24 * 60 * 60 * 1000;
