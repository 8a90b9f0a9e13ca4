import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { Aviso } from '../../src/renderer/shell/notices/avisos-record.ts';
import { reminderDateAtMidnight, reminderOccursOn } from '../../src/renderer/shell/reminders/reminder-days-rules.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { debtOf } from '../sales/debts.ts';
import { vendas } from '../sales/records/vendas.ts';
import { lembretes } from './records/lembretes.ts';

/** What a company's people should know today. */
export function noticesOf(company: Records): Omit<Aviso, 'lido'>[] {
  return [...remindersOfToday(company), ...overdueSales(company)];
}

function remindersOfToday(company: Records): Omit<Aviso, 'lido'>[] {
  const today = todaySaoPaulo();
  return company
    .list(lembretes, { where: { notificar_sistema: true } })
    .filter((lembrete) => reminderOccursOn(lembrete, reminderDateAtMidnight(today)))
    .map(({ id, nome }) => ({
      id: `lembrete-${id}-${today}`,
      tipo: 'lembrete',
      nivel: 'informacao',
      descricao: nome,
      link: '/lembretes',
    }));
}

function overdueSales(company: Records): Omit<Aviso, 'lido'>[] {
  // Found by their own index: in the order of their days, every sale would be looked at.
  return company.list(vendas, { anyOf: { recebimento: ['pendente'] }, sort: '-criado_em' }).flatMap((venda) => {
    const { diasAtraso } = debtOf(venda);
    if (diasAtraso === 0) return [];
    const cliente = venda.cliente_id && company.find(clientes, venda.cliente_id)?.nome;
    return {
      id: `venda-${venda.id}`,
      tipo: 'venda_vencida',
      nivel: diasAtraso > 30 ? 'critico' : 'alerta',
      descricao: `Venda nº ${venda.numero_venda}${cliente ? ` de ${cliente}` : ''} vencida há ${diasAtraso} dia(s)`,
      link: '/clientes?filtro=devedores',
    };
  });
}
