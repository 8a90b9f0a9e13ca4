import { useState } from 'react';
import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { searchKey } from '../data/search-text.ts';
import { getStoredUser } from '../data/session/session.ts';
import { kickCashDrawer } from '../printing/cash-drawer.ts';
import { isDialogOpen } from '../shell/ui/dialogs/open-dialogs.ts';
import { toast } from '../shell/ui/toast.ts';
import { useUserMenus } from '../shell/use-user-menus.ts';
import { COUNTER_ACTIONS, type CounterActionName, useCounterKeys } from './counter-keys.ts';
import { currentSale } from './current-sale.ts';
import { openWithTypeAhead } from './payment/type-ahead.ts';
import { whenCodesRungUp } from './search/code-queue.ts';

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
    else setOpenDialog(name);
  }

  /** The last scan may still be on its way into the cart. */
  function openPayment() {
    return openWithTypeAhead(whenCodesRungUp(), () => {
      const canPay = currentSale.get().items.length > 0 && !isDialogOpen();
      if (canPay) setOpenDialog('payment');
      return canPay;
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
