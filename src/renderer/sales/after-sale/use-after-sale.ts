import { useEffect, useRef, useState } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import type { ItemVendaDetalhe, PagamentoVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import type { ItemRemoval } from './after-sale-rules.ts';
import { useSaleNotes } from './sale-notes.ts';

/** What can be done to a finished sale, one thing at a time. */
export type AfterSaleTask =
  | { kind: 'cancel-sale' | 'refund' | 'cancel-nfe' | 'return-note' }
  | { kind: 'cancel-items'; removal: ItemRemoval }
  | { kind: 'exchange'; item: ItemVendaDetalhe }
  | { kind: 'correction'; payment: PagamentoVendaDetalhe };

export type AfterSale = ReturnType<typeof useAfterSale>;

/** The task under way in a sale's details, and the items marked for cancelling. Another sale starts with neither. */
export function useAfterSale(sale: VendaDetalhe | null | undefined, isReadOnly = false) {
  const notes = useSaleNotes(sale);
  const isOffline = useOfflineMode();
  const [saleId, setSaleId] = useState(sale?.id);
  const [task, setTask] = useState<AfterSaleTask | null>(null);
  const [markedIds, setMarkedIds] = useState<ReadonlySet<string> | null>(null);

  // A task leads through several dialogs, of which only the first knows the button that began it.
  const opener = useRef<Element | null>(null);
  useEffect(() => {
    if (!task && opener.current instanceof HTMLElement) opener.current.focus();
  }, [task]);

  if (saleId !== sale?.id || (task && sale && namesMissingItem(task, sale))) {
    setSaleId(sale?.id);
    setTask(null);
    setMarkedIds(null);
  }

  return {
    notes,
    isOffline,
    /** The sale is only shown: nothing can begin. */
    isReadOnly,
    task,
    begin(next: AfterSaleTask) {
      if (task) return;
      opener.current = document.activeElement;
      setTask(next);
    },
    end: () => setTask(null),
    /** For what depends on the notes: a sale must not be undone or changed under one that is yet to be heard of. */
    isHeld: !notes.isSettled || task !== null,
    /** Null while no items are being chosen. */
    markedIds,
    mark: (ids: Iterable<string>) => setMarkedIds(new Set(ids)),
    endSelection: () => setMarkedIds(null),
  };
}

/** The change was made and its answer lost, or another station was quicker. */
function namesMissingItem(task: AfterSaleTask, { itens }: VendaDetalhe): boolean {
  const isMissing = (item: ItemVendaDetalhe) => !itens.some(({ id }) => id === item.id);
  if (task.kind === 'exchange') return isMissing(task.item);
  return task.kind === 'cancel-items' && task.removal.items.some(isMissing);
}
