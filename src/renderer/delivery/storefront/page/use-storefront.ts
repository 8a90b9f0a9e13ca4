import { useMemo, useState } from 'react';
import { createStore, useStore } from '../../../shell/store.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import type { Storefront, StorefrontState } from './storefront-state.ts';

/** The state of one visit to one store. It begins with what the device kept of the last one. */
export function useStorefront(
  slug: string,
  store: PublicDeliveryStore | undefined,
  begin: () => StorefrontState,
): Storefront {
  const [states] = useState(() => createStore(begin()));
  const state = useStore(states);
  const actions = useMemo(() => {
    const read = states.get;
    const change = (changes: Partial<StorefrontState>) => states.set({ ...read(), ...changes });
    /** What was told about the sheet before is over, and would cover the next one's fields. */
    const showSheets = (names: SheetName[]) => {
      const openSheets = new Set(names);
      if (openSheets.size !== read().openSheets.size) toast.dismiss();
      change({ openSheets });
    };
    return {
      read,
      change,
      changeCliente: (changes: Partial<StorefrontState['dadosCliente']>) =>
        change({ dadosCliente: { ...read().dadosCliente, ...changes } }),
      openSheet: (name: SheetName) => showSheets([...read().openSheets, name]),
      closeSheet: (...names: SheetName[]) => showSheets([...read().openSheets].filter((open) => !names.includes(open))),
    };
  }, [states]);
  return useMemo(() => ({ slug, store, state, ...actions }), [slug, store, state, actions]);
}

type SheetName = Parameters<Storefront['openSheet']>[0];
