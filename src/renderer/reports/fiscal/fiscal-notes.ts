import { parseDateBr } from '../../data/dates.ts';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { formatSaleDateTime } from '../../sales/sale-date-time.ts';

export const FISCAL_REPORT_PAGE_SIZE = 30;

export const FISCAL_TYPE_OPTIONS = [
  { value: 'nfce', label: 'NFC-e' },
  { value: 'nfe', label: 'NF-e' },
  { value: 'nfse', label: 'NFS-e' },
] as const;

/** Only what the tax authority has once accepted has an XML to download. */
export function isNotaSelectable({ status }: Pick<NotaFiscal, 'status'>): boolean {
  return status === 'autorizada' || status === 'cancelada';
}

/** By its number; a note that never got one goes by its id. */
export function noteName({ numero, id }: Pick<NotaFiscal, 'numero' | 'id'>): string {
  return String(numero || id);
}

export function noteCustomer({ destinatario_nome, nome_consumidor, cpf_consumidor }: NotaFiscal): string {
  return destinatario_nome || nome_consumidor || cpf_consumidor || '—';
}

export function formatNotaDateTime(moment: string | null | undefined): string {
  return moment && !Number.isNaN(parseDateBr(moment).getTime()) ? formatSaleDateTime(moment) : '—';
}

export interface NoteActions {
  danfe: boolean;
  /** What marking a repair shipment would do. */
  retorno: 'marcar' | 'desfazer' | null;
  cancelar: boolean;
}

/** A sale's own note is cancelled with the sale, and an NFS-e has no DANFE. */
export function noteActions({ status, tipo, operacao, retornado_em }: NotaFiscal): NoteActions | null {
  if (status !== 'autorizada' || tipo === 'nfse') return null;
  const return_ = retornado_em ? 'desfazer' : 'marcar';
  return {
    danfe: true,
    retorno: operacao === 'remessa_conserto' ? return_ : null,
    cancelar: Boolean(operacao),
  };
}

export function canCancelWith(justificativa: string): boolean {
  return justificativa.trim().length >= 15;
}
