import { formatDateBR } from '../../src/renderer/data/dates.ts';
import { addDays, saoPauloDay, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { noticeSettings } from '../settings/notice-settings.ts';
import { notificacoes } from '../settings/records/notificacoes.ts';
import { isWhatsappConnected } from '../settings/whatsapp.ts';
import { type AvisoContrato, avisosContrato } from './records/avisos-contrato.ts';
import type { Contrato } from './records/contratos.ts';

/**
 * Notes the automatic messages that have fallen due, each once: one on every chosen day before the due date, and one on the
 * day after it. None is older than the contract or the settings. They wait while the company's WhatsApp is disconnected.
 */
export function workOutNotices({ company, now }: LoggedInCall, contrato: Contrato): void {
  const { ativo, avisar_antes_dias } = noticeSettings(company, 'contrato') as NoticeSettings;
  const { id: contrato_id, data_vencimento, status } = contrato;
  const isConnected = isWhatsappConnected(company);
  const known = company.list(avisosContrato, { where: { contrato_id } });

  if (ativo && data_vencimento && (status === 'aberto' || status === 'entregue')) {
    const since = [contrato.criado_em, company.first(notificacoes, { where: { tipo: 'contrato' } })?.atualizado_em];
    const firstDay =
      since
        .map((time) => saoPauloDay(time))
        .sort()
        .at(-1) ?? '';
    const today = todaySaoPaulo(new Date(now));
    const due = data_vencimento.slice(0, 10);
    for (const daysBefore of [...avisar_antes_dias, -1]) {
      const day = addDays(due, -daysBefore);
      const agendado_em = `${day}T12:00:00.000Z`;
      if (day < firstDay || day > today || agendado_em > now) continue;
      const tipo = daysBefore < 0 ? 'contrato_vencido' : 'contrato_vencimento';
      if (known.some((aviso) => aviso.tipo === tipo && aviso.agendado_em === agendado_em)) continue;
      const notice = { contrato_id, tipo, agendado_em } as const;
      const sent = { status: 'enviado', enviado_em: agendado_em } as const;
      const waiting = { status: 'pendente', enviado_em: null } as const;
      company.insert(avisosContrato, { ...notice, ...(isConnected ? sent : waiting) });
    }
  }
  if (!isConnected) return;
  for (const aviso of company.list(avisosContrato, { where: { contrato_id, status: 'pendente' } })) {
    company.update(avisosContrato, aviso.id, { status: 'enviado', enviado_em: now });
  }
}

export function lastNotice({ company }: LoggedInCall, { id: contrato_id }: Contrato) {
  const last = company.first(avisosContrato, { where: { contrato_id }, sort: '-agendado_em' });
  if (!last) return undefined;
  const { tipo, status, agendado_em, enviado_em } = last satisfies AvisoContrato;
  return { tipo, status, agendado_em, atualizado_em: enviado_em ?? agendado_em };
}

/** What one would write about the contract today. */
export function suggestedMessage(
  { numero, data_vencimento, status }: Pick<Contrato, 'numero' | 'data_vencimento' | 'status'>,
  customer: string,
  shop: string,
  today: string,
): string {
  const greeting = `Olá, ${customer}! Aqui é de ${shop}.`;
  // Nobody is asked to return what came back long ago.
  const isOver = status === 'finalizado' || status === 'cancelado';
  if (!data_vencimento || isOver) return `${greeting} Estamos entrando em contato sobre o seu contrato #${numero}.`;
  const due = data_vencimento.slice(0, 10);
  const date = formatDateBR(due);
  if (due < today) {
    return `${greeting} O seu contrato #${numero} venceu em ${date}. Por favor, entre em contato para combinarmos a devolução ou a renovação.`;
  }
  const when = due === today ? `hoje (${date})` : `em ${date}`;
  return `${greeting} Passando para lembrar que o seu contrato #${numero} vence ${when}.`;
}

interface NoticeSettings {
  ativo: boolean;
  avisar_antes_dias: number[];
}
