import { formatDateBR } from '../../src/renderer/data/dates.ts';
import { addDays, saoPauloDay, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { daysLate } from '../../src/renderer/data/late-charges.ts';
import type { Aviso } from '../../src/renderer/shell/notices/avisos-record.ts';
import { reminderDateAtMidnight, reminderOccursOn } from '../../src/renderer/shell/reminders/reminder-days-rules.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { openInstallments } from '../sales/debts.ts';
import { vendas } from '../sales/records/vendas.ts';
import { lembretes } from './records/lembretes.ts';

const REMINDED_DAYS = 7;

/** What a company's people should know today. */
export function noticesOf(company: Records, now: Date): Notice[] {
  return [...reminders(company, now), ...overdueSales(company, now)];
}

interface Notice extends Omit<Aviso, 'lido'> {
  /** Of an earlier day: only for who hasn't read it. */
  isOld?: boolean;
}

/** The shop may be closed on a reminder's day. A daily one comes again by itself. */
function reminders(company: Records, now: Date): Notice[] {
  const today = todaySaoPaulo(now);
  return company.list(lembretes, { where: { notificar_sistema: true } }).flatMap((lembrete) => {
    const { id, nome, todo_dia, repeticao, atualizado_em } = lembrete;
    const isDaily = todo_dia || repeticao === 'diario';
    const changed = saoPauloDay(atualizado_em);
    return Array.from({ length: isDaily ? 1 : REMINDED_DAYS }, (_, daysAgo) => addDays(today, -daysAgo))
      .filter((day) => day >= changed && reminderOccursOn(lembrete, reminderDateAtMidnight(day)))
      .map((day) => ({
        id: `lembrete-${id}-${day}`,
        tipo: 'lembrete',
        nivel: 'informacao',
        descricao: day === today ? nome : `${nome} (${formatDateBR(day).slice(0, 5)})`,
        link: '/lembretes',
        isOld: day !== today,
      }));
  });
}

function overdueSales(company: Records, now: Date): Notice[] {
  // Found by their own index: in the order of their days, every sale would be looked at.
  return company.list(vendas, { anyOf: { recebimento: ['pendente'] }, sort: '-criado_em' }).flatMap((venda) => {
    const late = openInstallments(venda, now)
      .filter(({ diasAtraso }) => diasAtraso > 0)
      .toSorted((a, b) => a.diasAtraso - b.diasAtraso);
    const [latest, oldest] = [late[0], late.at(-1)];
    if (!latest || !oldest) return [];
    const days = daysLate(oldest.prazo, 0, now);
    const cliente = venda.cliente_id && company.find(clientes, venda.cliente_id)?.nome;
    return {
      // Each installment that becomes late is news.
      id: `venda-${venda.id}-${latest.prazo}`,
      tipo: 'venda_vencida',
      nivel: oldest.diasAtraso > 30 ? 'critico' : 'alerta',
      descricao: `Venda nº ${venda.numero_venda}${cliente ? ` de ${cliente}` : ''} vencida há ${days} dia(s)`,
      link: '/clientes?filtro=devedores',
    };
  });
}
