import { localDay } from '../../../data/days.ts';
import type { Tone } from '../../../shell/ui/tone.ts';
import { dayDate, shortDay, weekdayName } from '../booking-dates.ts';
import type { AgendamentoCliente } from '../public-booking-record.ts';

/** qui, 05/03/2026 às 14:30. */
export function startText(agendamento: AgendamentoCliente): string {
  const date = dayOf(agendamento);
  const day = date ? `${weekdayName(date)}, ${shortDay(date)}` : agendamento.data_agendamento;
  return `${day} às ${startTime(agendamento) || '00:00'}`;
}

/** 05/03/2026 às 14:30. */
export function shortStartText(agendamento: AgendamentoCliente): string {
  const date = dayOf(agendamento);
  return `${date ? shortDay(date) : agendamento.data_agendamento} às ${startTime(agendamento)}`;
}

export function priceOf({ valor, servico_preco }: AgendamentoCliente): number {
  return Number(valor) || Number(servico_preco) || 0;
}

export function statusBadge(status: string | null | undefined): { text: string; tone: Tone } {
  const code = (status ?? '').toLowerCase();
  return badges[code] ?? { text: (status ?? '').toUpperCase(), tone: 'neutral' };
}

/** Once it has begun, there may be something to pay. */
export function canBeCancelled(agendamento: AgendamentoCliente, now = new Date()): boolean {
  const isOver = ['cancelado', 'concluido'].includes((agendamento.status ?? '').toLowerCase());
  const date = dayOf(agendamento);
  const hasBegun = date !== null && new Date(`${localDay(date)}T${startTime(agendamento) || '23:59'}`) <= now;
  return !isOver && !hasBegun;
}

const badges: Record<string, { text: string; tone: Tone }> = {
  pendente: { text: 'AGENDADO', tone: 'warning' },
  confirmado: { text: 'CONFIRMADO', tone: 'success' },
  cancelado: { text: 'CANCELADO', tone: 'danger' },
  concluido: { text: 'CONCLUÍDO', tone: 'neutral' },
  nao_compareceu: { text: 'NÃO COMPARECEU', tone: 'danger' },
};

function dayOf({ data_agendamento }: AgendamentoCliente): Date | null {
  const isDay = /^\d{4}-\d\d-\d\d$/.test(data_agendamento);
  const date = isDay ? dayDate(data_agendamento) : new Date(data_agendamento);
  return Number.isNaN(date.getTime()) ? null : date;
}

function startTime({ hora_agendamento_inicio, hora_agendamento }: AgendamentoCliente): string {
  return (hora_agendamento_inicio || hora_agendamento || '').slice(0, 'hh:mm'.length);
}
