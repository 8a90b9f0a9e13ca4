import { useState } from 'react';
import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { searchKey } from '../data/search-text.ts';
import { getStoredUser } from '../data/session/session.ts';
import { withinTime } from '../data/time-limit.ts';
import { kickCashDrawer } from '../printing/cash-drawer.ts';
import { isDialogOpen } from '../shell/keys/open-dialogs.ts';
import { openWithTypeAhead } from '../shell/keys/type-ahead.ts';
import { toast } from '../shell/ui/toast.ts';
import { isTouchScreen } from '../shell/ui/touch-screen.ts';
import { useUserMenus } from '../shell/use-user-menus.ts';
import { type BilledState, readBilledAgain } from './billing/read-billed.ts';
import { COUNTER_ACTIONS, type CounterActionName, useCounterKeys } from './counter-keys.ts';
import { currentSale } from './current-sale.ts';
import { shortageOfSale } from './ringing/stock-limit.ts';
import { whenCodesRungUp } from './search/code-queue.ts';
import { focusSearchBox, leaveSharedCode, searchField } from './search/search-box.ts';

const LONGEST_READ_MS = 3000;

export type CounterDialogName = Exclude<CounterActionName, 'drawer'>;

export interface CounterActions {
  /** Those that this user has on this station. */
  offered: (typeof COUNTER_ACTIONS)[number][];
  run(name: CounterActionName): void;
  isDrawerOpening: boolean;
  openDialog: CounterDialogName | null;
  /** Leaves another dialog alone that has opened since. */
  close(name: CounterDialogName): void;
}

/** What the function keys and the buttons of the action bar do. */
export function useCounterActions(): CounterActions {
  const [openDialog, setOpenDialog] = useState<CounterDialogName | null>(null);
  const [isDrawerOpening, setDrawerOpening] = useState(false);
  const menus = useUserMenus().data?.menus ?? [];
  const offered = COUNTER_ACTIONS.filter(({ name }) => isOffered(name, menus));

  function run(name: CounterActionName) {
    if (name === 'payment') void openPayment();
    else if (name === 'drawer') void openDrawer();
    else open(name);
  }

  function open(name: CounterDialogName) {
    // There the focus returns from the dialog, ready for the next scan. On a touch screen it would bring up a keyboard.
    if (isTouchScreen()) searchField.current?.blur();
    else focusSearchBox();
    setOpenDialog(name);
  }

  /** The last scan may still be on its way into the cart, and what is billed may have changed. */
  function openPayment() {
    let billed: BilledState = 'same';
    let shortage: string | null = null;
    // Keys are held until the payment opens: who is told of a change before that couldn't act on it.
    let tellNews = () => {};
    const isHeard = new Promise<void>((resolve) => {
      tellNews = resolve;
    });
    const ready = whenCodesRungUp().then(async (areRungUp) => {
      // It is read once more when the payment is confirmed.
      billed = await withinTime(readBilledAgain(isHeard), LONGEST_READ_MS).catch(() => 'same');
      shortage = await withinTime(shortageOfSale(), LONGEST_READ_MS).catch(() => null);
      return areRungUp && billed === 'same';
    });
    return openWithTypeAhead(ready, () => {
      tellNews();
      if (shortage) toast.error('Estoque insuficiente', shortage);
      const canPay = !shortage && billed !== 'closed' && currentSale.get().items.length > 0 && !isDialogOpen();
      if (!canPay) return false;
      leaveSharedCode();
      open('payment');
      return true;
    });
  }

  async function openDrawer() {
    if (isDrawerOpening) return;
    setDrawerOpening(true);
    const { ok, error } = await kickCashDrawer();
    if (!ok) toast.error('Gaveta', error || 'Não foi possível abrir a gaveta.');
    setDrawerOpening(false);
  }

  useCounterKeys('actions', ({ key, repeat, ctrlKey, altKey, metaKey }) => {
    const action = offered.find((one) => one.key === key);
    if (!action || ctrlKey || altKey || metaKey) return false;
    if (!repeat) run(action.name);
    return true;
  });

  const close = (name: CounterDialogName) => setOpenDialog((open) => (open === name ? null : open));
  return { offered, run, isDrawerOpening, openDialog, close };
}

function isOffered(name: CounterActionName, menus: string[]): boolean {
  if (name === 'drawer') return getDesktopBridge() !== undefined;
  if (name !== 'quotes') return true;
  return getStoredUser()?.papel === 'superadmin' || menus.some((menu) => searchKey(menu) === 'orcamentos');
}
