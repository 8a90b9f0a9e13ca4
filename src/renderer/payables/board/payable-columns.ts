import type { StatusContaPagar } from '../conta-pagar-record.ts';

export const PAYABLE_BOARD_COLUMNS: readonly { id: StatusContaPagar; name: string }[] = [
  { id: 'pendente', name: 'Pendentes' },
  { id: 'vencendo', name: 'Vencendo' },
  { id: 'vencida', name: 'Vencidas' },
  { id: 'pago', name: 'Pagas' },
];

/** The colour that marks a status, and the classes of what is written in it. */
export const statusLook: Record<StatusContaPagar, { color: string; amount: string; dueLine: string }> = {
  pendente: { color: 'var(--color-accent)', amount: '', dueLine: 'text-ink-muted' },
  vencendo: { color: 'var(--color-warning)', amount: 'text-warning-ink', dueLine: 'text-warning-ink' },
  vencida: { color: 'var(--color-danger)', amount: 'text-danger-ink', dueLine: 'font-semibold text-danger-ink' },
  pago: { color: 'var(--color-success)', amount: 'text-success-ink', dueLine: 'text-ink-muted' },
};
