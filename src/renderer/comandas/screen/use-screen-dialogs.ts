import { useState } from 'react';
import type { Comanda, Mesa } from '../comanda-record.ts';

/** What lies over the screen. Its table or comanda is the copy of the click: the dialogs show the one of the latest list. */
export interface ScreenDialog {
  name: 'mesa' | 'mesa-form' | 'comanda' | 'new-comanda' | 'card-read' | 'settings';
  mesa?: Mesa;
  comanda?: Comanda;
  /** The card that a new comanda goes on. */
  cardCode?: string;
  /** The ordering screen lies over the comanda's details. */
  isOrdering?: boolean;
}

export type ScreenDialogs = ReturnType<typeof useScreenDialogs>;

export function useScreenDialogs(onOpening: () => void) {
  const [shown, setShown] = useState<ScreenDialog | null>(null);
  return {
    shown,
    open(dialog: ScreenDialog) {
      onOpening();
      setShown(dialog);
    },
    /** A late answer closes its own dialog, never the one that was opened since. */
    close: (...names: ScreenDialog['name'][]) =>
      setShown((dialog) => (dialog && names.includes(dialog.name) ? null : dialog)),
    setOrdering: (isOrdering: boolean) => setShown((dialog) => dialog && { ...dialog, isOrdering }),
  };
}
