import type { OrdemServicoPrioridade, OrdemServicoStatus } from '../ordem-servico-record.ts';

const statuses: Record<OrdemServicoStatus, readonly [label: string, badgeClass: string]> = {
  aberta: ['Aberta', 'bg-warning-soft text-warning-ink'],
  andamento: ['Andamento', 'bg-accent-soft text-accent-ink'],
  pausada: ['Pausada', 'bg-sunken text-ink-muted'],
  concluida: ['Concluída', 'bg-success-soft text-success-ink'],
  cancelada: ['Cancelada', 'bg-danger-soft text-danger-ink'],
};

export function serviceOrderStatusLabel(status: OrdemServicoStatus): string {
  return statuses[status]?.[0] ?? status.charAt(0).toUpperCase() + status.slice(1);
}

/** For `Badge`. */
export function serviceOrderStatusBadgeClass(status: OrdemServicoStatus): string {
  return statuses[status]?.[1] ?? 'bg-sunken text-ink-muted';
}

export const SERVICE_ORDER_PRIORITIES: readonly { value: OrdemServicoPrioridade; label: string }[] = [
  { value: 'baixa', label: 'Baixa' },
  { value: 'media', label: 'Média' },
  { value: 'alta', label: 'Alta' },
  { value: 'urgente', label: 'Urgente' },
];

const priorityBadgeClasses: Record<OrdemServicoPrioridade, string> = {
  baixa: 'bg-success-soft text-success-ink',
  media: 'bg-accent-soft text-accent-ink',
  alta: 'bg-warning-soft text-warning-ink',
  urgente: 'bg-danger-soft text-danger-ink',
};

export function serviceOrderPriorityLabel(prioridade: OrdemServicoPrioridade | null): string {
  return SERVICE_ORDER_PRIORITIES.find(({ value }) => value === prioridade)?.label ?? 'Média';
}

/** For `Badge`. */
export function serviceOrderPriorityBadgeClass(prioridade: OrdemServicoPrioridade | null): string {
  return priorityBadgeClasses[prioridade ?? 'media'] ?? priorityBadgeClasses.media;
}
