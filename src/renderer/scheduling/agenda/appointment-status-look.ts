import type { Tone } from '../../shell/ui/tone.ts';

/** The lower, the more it matters who has the time: what ranks first lies on top. */
export function appointmentStatusRank(status: string | null | undefined): number {
  const rank = ['confirmado', 'pendente', 'concluido', 'nao_compareceu', 'cancelado'].indexOf(
    (status ?? '').toLowerCase(),
  );
  return rank < 0 ? 5 : rank;
}

/** As a card of the agenda says it. */
export function appointmentStatusText(status: string): string {
  return isNoShow(status) ? 'NÃO COMPARECEU' : status.toUpperCase().replaceAll('_', ' ');
}

export function appointmentStatusTone(status: string): Tone {
  const text = status.toLowerCase();
  if (text.includes('confirm')) return 'success';
  if (text.includes('cancel') || isNoShow(text)) return 'danger';
  if (text.includes('conclu') || text.includes('feito')) return 'neutral';
  return text.includes('pend') ? 'warning' : 'accent';
}

function isNoShow(status: string): boolean {
  return /nao_compareceu|não compareceu/i.test(status);
}
