import type { OrdemServico, OrdemServicoStatus } from '../ordem-servico-record.ts';

/** Where a service order can go from each status; nowhere from one that isn't known here. */
const nextStatuses: { [From in OrdemServicoStatus]?: readonly OrdemServicoStatus[] } = {
  aberta: ['andamento', 'cancelada'],
  andamento: ['pausada', 'concluida', 'cancelada'],
  pausada: ['andamento', 'concluida', 'cancelada'],
  concluida: [],
  cancelada: [],
};

export function canChangeStatus(from: OrdemServicoStatus, to: OrdemServicoStatus): boolean {
  return nextStatuses[from]?.includes(to) ?? false;
}

/** It can still be worked on. */
export function isActiveServiceOrder({ status }: Pick<OrdemServico, 'status'>): boolean {
  return Boolean(nextStatuses[status]?.length);
}

/** What was billed stays as it was. */
export function canEditServiceOrder({ status, venda_id }: Pick<OrdemServico, 'status' | 'venda_id'>): boolean {
  return status !== 'cancelada' && !venda_id;
}

export function isBillableServiceOrder({ status, venda_id }: Pick<OrdemServico, 'status' | 'venda_id'>): boolean {
  return status === 'concluida' && !venda_id;
}
