/**
 * Turns a contract's status code into its label and badge tone through one table, where older
 * codes such as "rascunho" share an entry.
 */
const statuses = {
  aberto: ['Aberto', 'accent'],
  rascunho: ['Aberto', 'accent'],
  ativo: ['Aberto', 'accent'],
  entregue: ['Entregue', 'warning'],
  assinado: ['Entregue', 'warning'],
  finalizado: ['Finalizado', 'success'],
  encerrado: ['Finalizado', 'success'],
  cancelado: ['Cancelado', 'danger'],
} as const;

export function contractStatusLabel(status: string | null | undefined): string {
  // An unlisted code is shown as it came, a missing or empty one as a dash.
  return known(status)?.[0] ?? (status || '-');
}

/** The tone of its `Badge`. */
export function contractStatusColor(status: string | null | undefined) {
  return known(status)?.[1] ?? 'neutral';
}

function known(status: string | null | undefined) {
  // Inherited names such as "constructor" don't count, and case matters: "ABERTO" is not found.
  return Object.hasOwn(statuses, status ?? '') ? statuses[status as keyof typeof statuses] : undefined;
}
