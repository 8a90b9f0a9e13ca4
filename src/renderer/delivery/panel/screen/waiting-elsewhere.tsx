/*
 * Shows one button that tells how many orders wait outside the list and opens the first of them,
 * or nothing when none do.
 */
import { BellRing, ChevronRight } from 'lucide-react';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';

interface WaitingElsewhereProps {
  /** The most urgent first. */
  waiting: readonly DeliveryOrder[];
  onShow: (pedido: DeliveryOrder, isByKeyboard: boolean) => void;
}

/** Leads to the orders that wait on another day or behind the filter. */
export function WaitingElsewhere({ waiting, onShow }: WaitingElsewhereProps) {
  // The order of the array decides which order opens, so the caller has to sort it.
  const [first] = waiting;
  if (!first) return null;
  // Verb and noun change together: '1 pedido aguarda', '3 pedidos aguardam'.
  const text = waiting.length === 1 ? '1 pedido aguarda' : `${waiting.length} pedidos aguardam`;
  return (
    <button
      type="button"
      onClick={(event) => onShow(first, event.detail === 0)}
      className="mx-4 mb-3 flex min-h-11 shrink-0 items-center gap-2.5 rounded-card bg-warning-soft px-4 py-2 text-left font-medium text-warning-ink md:ml-6 [&>svg]:size-5 [&>svg]:shrink-0"
    >
      <BellRing />
      <span className="min-w-0 flex-1">{text} fora desta lista</span>
      Ver
      <ChevronRight />
    </button>
  );
}
