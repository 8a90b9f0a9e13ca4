/*
 * Turns a quote's status into the words and colours of its badge, and decides from it what may be
 * done with the quote. Label and class come from one table, and each lookup has its own fallback.
 */
import type { Orcamento, OrcamentoStatus } from '../orcamento-record.ts';

const statuses: Partial<Record<OrcamentoStatus, readonly [label: string, badgeClass: string]>> = {
  emitido: ['Emitido', 'bg-accent-soft text-accent-ink'],
  entregue: ['Entregue', 'bg-sky-soft text-sky-ink'],
  finalizado: ['Finalizado', 'bg-success-soft text-success-ink'],
  convertido_os: ['Convertido para OS', 'bg-violet-soft text-violet-ink'],
  cancelado: ['Cancelado', 'bg-danger-soft text-danger-ink'],
  aprovado: ['Aprovado', 'bg-success-soft text-success-ink'],
  rejeitado: ['Rejeitado', 'bg-danger-soft text-danger-ink'],
  expirado: ['Expirado', 'bg-danger-soft text-danger-ink'],
  vendido: ['Vendido', 'bg-violet-soft text-violet-ink'],
};

export function orcamentoStatusLabel(status: OrcamentoStatus): string {
  // A status that the table lacks is shown as its own code with a capital: `pendente` would read
  // `Pendente`.
  return statuses[status]?.[0] ?? status.charAt(0).toUpperCase() + status.slice(1);
}

/** For `Badge`. */
export function orcamentoStatusBadgeClass(status: OrcamentoStatus): string {
  return statuses[status]?.[1] ?? 'bg-warning-soft text-warning-ink';
}

/** It can be changed, converted and billed. */
export function isOpenQuote({ status }: Pick<Orcamento, 'status'>): boolean {
  return status === 'emitido' || status === 'entregue';
}

/** A billed one too: its sale is cancelled with it. */
export function canCancelQuote({ status }: Pick<Orcamento, 'status'>): boolean {
  // Only these two are ruled out, so a status added later can be cancelled until it is named here.
  return status !== 'cancelado' && status !== 'convertido_os';
}
