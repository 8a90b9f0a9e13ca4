import { ShoppingCart } from 'lucide-react';
import { memo } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { formatWeight, isWeighedProduct } from '../../data/product-units.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { shownUnitCentavos } from './line-changes.ts';
import { LineMarks, LineName, LineTotal, QuantityStepper, RemoveLineButton, useKeptInSight } from './line-parts.tsx';
import type { LineProps, LinesProps } from './line-table.tsx';

/** The lines on a phone. */
export const LineCards = memo(function LineCards({ items, selected, run, canEditPrice }: LinesProps) {
  if (items.length === 0) {
    return (
      <div className="grid min-h-0 flex-1 place-content-center overflow-hidden">
        <EmptyState icon={<ShoppingCart />} title="Nenhum item ainda" />
      </div>
    );
  }
  return (
    <ul aria-label="Itens da Venda" className="min-h-0 flex-1 scroll-py-3 space-y-2 overflow-y-auto px-3 pt-px pb-3">
      {items.map((item, index) => (
        <LineCard
          key={item.productId}
          item={item}
          isSelected={index === selected}
          run={run}
          canEditPrice={canEditPrice}
        />
      ))}
    </ul>
  );
});

const LineCard = memo(function LineCard({ item, isSelected, run, canEditPrice }: Omit<LineProps, 'index' | 'select'>) {
  const card = useKeptInSight<HTMLLIElement>(item, isSelected);
  const unitPrice = formatCentavos(shownUnitCentavos(item));
  return (
    <li ref={card} className="rounded-card bg-surface py-1.5 pr-1 pl-4 shadow-card">
      <div className="-mb-0.5 flex items-center">
        <div className="min-w-0 flex-1 py-1">
          <LineName item={item} />
        </div>
        <RemoveLineButton item={item} run={run} />
      </div>
      {isWeighedProduct(item.product) ? (
        <p className="money text-ink-muted">
          {formatWeight(item.quantity, item.product)} · {unitPrice}/kg
        </p>
      ) : (
        <div className="flex items-center gap-2">
          <QuantityStepper item={item} run={run} />
          <p className="money text-ink-muted">× {unitPrice}</p>
        </div>
      )}
      <div className="mt-1 -ml-2.5 flex items-center">
        <LineMarks item={item} run={run} canEditPrice={canEditPrice} />
        <div className="flex-1 pr-3 text-right">
          <LineTotal item={item} className="text-lg" />
        </div>
      </div>
    </li>
  );
});
