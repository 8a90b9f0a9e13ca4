import { onlyDigits } from '../../data/digits.ts';
import { whatsappChatLink } from '../../data/international-phone.ts';
import type { Tone } from '../../shell/ui/tone.ts';
import type { Agendamento, StatusAgendamento } from '../agendamento-record.ts';

/** Those that the user may give. "concluido" comes with the sale of the comanda. */
export const STATUS_CHOICES: readonly { status: StatusAgendamento; label: string }[] = [
  { status: 'pendente', label: 'AGENDADO' },
  { status: 'confirmado', label: 'CONFIRMADO' },
  { status: 'cancelado', label: 'CANCELADO' },
  { status: 'nao_compareceu', label: 'NÃO COMPARECEU' },
];

const badges: Record<string, { text: string; tone: Tone } | undefined> = {
  pendente: { text: 'Pendente', tone: 'warning' },
  confirmado: { text: 'Confirmado', tone: 'success' },
  cancelado: { text: 'Cancelado', tone: 'danger' },
  nao_compareceu: { text: 'NÃO COMPARECEU', tone: 'danger' },
  concluido: { text: 'Concluído', tone: 'neutral' },
};

export function statusBadge(status: string): { text: string; tone: Tone } {
  return badges[status] ?? { text: status, tone: 'neutral' };
}

/** As the toast after a change has it: "NAO COMPARECEU". */
export function statusCodeText(status: string): string {
  return status.replace('_', ' ').toUpperCase();
}

/** Null for a number too short to have an area code. */
export function customerChatLink(phone: string | null): string | null {
  return phone && onlyDigits(phone).length >= 10 ? whatsappChatLink(phone) : null;
}

/** A later one of its series: those after it may be deleted with it. */
export function hasEarlierOnes({
  serie_recorrencia_id,
  recorrencia_indice,
}: Pick<Agendamento, 'serie_recorrencia_id' | 'recorrencia_indice'>): boolean {
  return serie_recorrencia_id !== null && (recorrencia_indice ?? 0) > 0;
}
