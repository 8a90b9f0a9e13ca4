import { useState } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import type { Counts } from '../count-list.tsx';

interface LabelPrintDialogProps {
  onClose: () => void;
  /** None while it is closed. */
  produtos: readonly Produto[];
}

/** Brings the barcode library along. */
const LabelChoices = lazyDialog(() => import('./label-choices.tsx'), 'LabelChoices');

/** Keep it mounted while it is closed: a product that is shown again has the count that was typed for it. */
export function LabelPrintDialog({ onClose, produtos }: LabelPrintDialogProps) {
  const [typed, setTyped] = useState<Counts>({});
  if (produtos.length === 0) return null;
  return (
    <LabelChoices
      produtos={produtos}
      typedCounts={typed}
      onCountChange={(id, count) => setTyped({ ...typed, [id]: count })}
      onClose={onClose}
    />
  );
}
