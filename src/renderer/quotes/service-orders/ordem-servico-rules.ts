import type { OrdemServico, OrdemServicoStatus } from '../ordem-servico-record.ts';

/** Where a service order can go from each status. */
const nextStatuses: Record<OrdemServicoStatus, readonly OrdemServicoStatus[]> = {
  aberta: ['andamento', 'cancelada'],
  andamento: ['pausada', 'concluida', 'cancelada'],
  pausada: ['andamento', 'concluida', 'cancelada'],
  concluida: [],
  cancelada: [],
};

export function canChangeStatus(from: OrdemServicoStatus, to: OrdemServicoStatus): boolean {
  return nextStatuses[from].includes(to);
}

/** It can still be worked on. */
export function isActiveServiceOrder({ status }: Pick<OrdemServico, 'status'>): boolean {
  return nextStatuses[status].length > 0;
}

export function isBillableServiceOrder({ status, venda_id }: Pick<OrdemServico, 'status' | 'venda_id'>): boolean {
  return status === 'concluida' && !venda_id;
}
