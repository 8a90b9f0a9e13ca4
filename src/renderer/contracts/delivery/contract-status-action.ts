/*
 * Picks the step that moves a rental on: delivery while it is open, finishing once it is
 * delivered. Finished, cancelled and unknown statuses give null.
 */
import { CircleCheck, type LucideIcon, Truck } from 'lucide-react';
import type { Contrato } from '../contrato-record.ts';

interface StatusAction {
  status: 'entregue' | 'finalizado';
  label: string;
  icon: LucideIcon;
}

/** The next step of a rental. Other contracts have none. */
export function contractStatusAction({ tipo, status }: Pick<Contrato, 'tipo' | 'status'>): StatusAction | null {
  if (tipo.toLowerCase() !== 'locacao') return null;
  const current = status.toLowerCase();
  if (['aberto', 'ativo', 'rascunho'].includes(current)) return delivery;
  return ['entregue', 'assinado'].includes(current) ? finish : null;
}

/**
 * Declared below the function that answers it, which works because it is read only when that
 * function is called.
 */
const delivery: StatusAction = {
  status: 'entregue',
  label: 'Entregar',
  icon: Truck,
};
const finish: StatusAction = {
  status: 'finalizado',
  label: 'Finalizar',
  icon: CircleCheck,
};
