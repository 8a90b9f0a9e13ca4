import { LoaderCircle } from 'lucide-react';
import { type Store, useStore } from '../../../shell/store.ts';
import type { MenuItem } from '../menu/menu-sections.ts';

interface SheetsOnTheirWayProps {
  chosenItem: Store<MenuItem | null>;
  isSheetOpen: boolean;
}

/** On a slow line a tap may come before the sheet that it opens: it is seen to count. */
export function SheetsOnTheirWay({ chosenItem, isSheetOpen }: SheetsOnTheirWayProps) {
  const item = useStore(chosenItem);
  if (!item && !isSheetOpen) return null;
  return (
    <p
      role="status"
      className="pointer-events-none fixed inset-x-0 top-1/2 z-20 mx-auto flex w-fit items-center gap-2 rounded-card bg-surface px-5 py-4 font-medium shadow-dialog"
    >
      <LoaderCircle className="size-5 animate-spin text-(--delivery-primary)" />
      Abrindo...
    </p>
  );
}
