import { useEffectEvent, useLayoutEffect } from 'react';
import { isDialogOpen } from '../shell/keys/open-dialogs.ts';
import { isSavingSale } from './current-sale.ts';

/**
 * Who gets a key at the counter, in this order; the first that takes it is the only one. While a dialog is open none of
 * them does: its keys go through `useDialogKeys`. Nor in an open menu, or while the sale is being saved.
 */
const KEY_OWNERS = [
  /** Any key wakes the idle screen. */
  'idle',
  /** The Enter of a scan that began in a dialog. */
  'cutScan',
  /** What is meant for a list or for options that are still being read. */
  'ahead',
  /** F2 to F10: `COUNTER_ACTIONS`. */
  'actions',
  /** While the search lists something: arrows, Enter and Escape. */
  'results',
  /** On the selected line: arrows, "+", "=", "-", Delete, Ctrl+D, Ctrl+O and Ctrl+P. */
  'lines',
  /** Letters and digits that are typed or scanned beside the search box go into it. */
  'typing',
] as const;

/** In the order of the action bar, where the payment has no button: its own is in the footer. */
export const COUNTER_ACTIONS = [
  { name: 'payment', key: 'F2', label: 'Pagamento' },
  { name: 'preSales', key: 'F3', label: 'Pré-venda' },
  { name: 'cashEntry', key: 'F4', label: 'Entrada' },
  { name: 'drawer', key: 'F5', label: 'Gaveta' },
  { name: 'cashWithdrawal', key: 'F6', label: 'Retirada' },
  { name: 'secondCopy', key: 'F7', label: '2ª Via' },
  { name: 'products', key: 'F8', label: 'Produtos' },
  { name: 'avulso', key: 'F9', label: 'Avulso' },
  { name: 'customers', key: 'F10', label: 'Clientes' },
  { name: 'quotes', key: null, label: 'Orçamento' },
] as const;

/** F3 to F10: whoever presses one means the counter, whatever lies over it. */
export function isForCounter({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
  return /^F([3-9]|10)$/.test(key) && !ctrlKey && !altKey && !metaKey;
}

export type CounterActionName = (typeof COUNTER_ACTIONS)[number]['name'];

/** `press` answers whether it took the key, which then reaches nothing else. */
export function useCounterKeys(owner: KeyOwner, press: (event: KeyboardEvent) => boolean): void {
  const pressed = useEffectEvent(press);
  // A passive effect would run some frames after the counter is drawn, and a whole scan fits in between.
  useLayoutEffect(() => {
    if (owners.size === 0) document.addEventListener('keydown', handOutKey, { capture: true });
    owners.set(owner, (event) => pressed(event));
    return () => {
      owners.delete(owner);
      if (owners.size === 0) document.removeEventListener('keydown', handOutKey, { capture: true });
    };
  }, [owner]);
}

type KeyOwner = (typeof KEY_OWNERS)[number];

const owners = new Map<KeyOwner, (event: KeyboardEvent) => boolean>();

function handOutKey(event: KeyboardEvent) {
  // F5 would reload the page under a payment that is half typed. Alt+F4 stays the window's.
  if (!event.altKey && COUNTER_ACTIONS.some(({ key }) => key === event.key)) event.preventDefault();
  if (isDialogOpen() || isSavingSale.get() || document.activeElement?.closest('[role="menu"]')) return;
  if (!KEY_OWNERS.some((owner) => owners.get(owner)?.(event))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
