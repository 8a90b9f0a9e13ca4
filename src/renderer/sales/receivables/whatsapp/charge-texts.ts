import type { CobrancaWhatsapp, VendaCobrada } from '../../../customers/cliente-record.ts';
import { formatDateTimeBR } from '../../../data/dates.ts';
import { formatIsoDateBr } from '../due-date.ts';

/** (19) 99001-0104; a number of another length stays as it is. */
export function formatWhatsappPhone(digits: string): string {
  const [, area, first, last] = /^(\d\d)(\d{4,5})(\d{4})$/.exec(digits.replace(/^55/, '')) ?? [];
  return area ? `(${area}) ${first}-${last}` : digits;
}

export function unusablePhoneText({ telefone }: Pick<CobrancaWhatsapp, 'telefone'>): string {
  const problem = telefone ? `Telefone inválido: "${telefone}"` : 'Sem telefone no cadastro';
  return `${problem} — corrija o cadastro para poder cobrar.`;
}

export function dueText({ prazo, dias }: Pick<VendaCobrada, 'prazo' | 'dias'>): string {
  if (!prazo) return '';
  if (dias === 0) return 'vence hoje';
  return `${(dias ?? 0) < 0 ? 'venceu' : 'vence'} ${formatIsoDateBr(prazo)}`;
}

export function lastChargeText(sentAt: string): string {
  return `Última cobrança enviada em ${formatDateTimeBR(sentAt, { year: undefined })}`;
}
