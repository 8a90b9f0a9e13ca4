/**
 * Gives the text and colours of a status badge, looked up in lower case, so "Pendente" finds
 * `pendente`. A status without an entry, such as "em_espera", becomes "EM_ESPERA" in an outlined
 * badge.
 */
interface StatusBadge {
  text: string;
  className: string;
}

/** A status that isn't known shows as it is. */
export function appointmentStatusBadge(status: string): StatusBadge {
  return (
    badges[status.toLowerCase()] ?? {
      text: status.toUpperCase(),
      className: 'border border-line-strong bg-transparent text-ink',
    }
  );
}

/**
 * `undefined` in the type makes the compiler ask for a fallback at each lookup.
 */
const badges: Record<string, StatusBadge | undefined> = {
  pendente: { text: 'AGENDADO', className: 'bg-sky-soft text-sky-ink' },
  confirmado: { text: 'CONFIRMADO', className: 'bg-success-soft text-success-ink' },
  cancelado: { text: 'CANCELADO', className: 'bg-danger-soft text-danger-ink' },
  concluido: { text: 'CONCLUÍDO', className: 'bg-accent-soft text-accent-ink' },
  nao_compareceu: { text: 'NÃO COMPARECEU', className: 'bg-ink-muted text-white' },
};
