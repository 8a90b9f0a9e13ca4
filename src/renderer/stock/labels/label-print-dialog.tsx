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

/** Keep it mounted while it is closed: a product that is shown again has the count it had. */
export function LabelPrintDialog({ onClose, produtos }: LabelPrintDialogProps) {
  const [counts, setCounts] = useState<Counts>({});
  if (produtos.length === 0) return null;
  if (produtos.some(({ id }) => !(id in counts))) setCounts({ ...firstCounts(produtos), ...counts });
  return <LabelChoices produtos={produtos} counts={counts} onCountsChange={setCounts} onClose={onClose} />;
}

/** A selection gets a label for each unit in stock. */
function firstCounts(produtos: readonly Produto[]): Counts {
  const countOf = (estoque: number) => (produtos.length > 1 ? Math.max(1, Math.round(estoque) || 1) : 1);
  return Object.fromEntries(produtos.map(({ id, estoque }) => [id, countOf(estoque)]));
}
