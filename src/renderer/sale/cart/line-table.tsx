import { ShoppingCart } from 'lucide-react';
import { memo } from 'react';
import { formatWeight, isWeighedProduct } from '../../data/product-units.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { CartItem } from './cart-item-record.ts';
import type { RunLineAction } from './line-actions.ts';
import { shownUnitCentavos } from './line-changes.ts';
import { LineMarks, LineName, LineTotal, QuantityStepper, RemoveLineButton, useKeptInSight } from './line-parts.tsx';
import type { LineSelection } from './use-line-selection.ts';

export interface LinesProps extends LineSelection {
  items: readonly CartItem[];
  run: RunLineAction;
  canEditPrice: boolean;
}

export interface LineProps extends Omit<LinesProps, 'items' | 'selected'> {
  item: CartItem;
  index: number;
  isSelected: boolean;
}

export const LineTable = memo(function LineTable({ items, selected, ...shared }: LinesProps) {
  if (items.length === 0) {
    return (
      <div className="grid min-h-0 flex-1 place-content-center">
        <EmptyState icon={<ShoppingCart />} title="Caixa Livre" description="Aguardando lançamento" />
      </div>
    );
  }
  return (
    <div className="relative min-h-0 flex-1 scroll-pt-8 overflow-auto">
      {/* A click leaves the focus in the search box, where the next scan belongs. */}
      <table aria-label="Itens da Venda" className="w-full" onMouseDown={(event) => event.preventDefault()}>
        <thead className="sticky top-0 z-10 bg-surface text-xs text-ink-muted shadow-[inset_0_-1px_0_var(--color-line)]">
          <tr className="h-8 *:font-medium">
            <th className="w-12 pl-5 text-left @max-2xl:hidden">#</th>
            <th className="text-left @max-2xl:pl-5">Produto</th>
            <th className="w-32 text-center">Qtd</th>
            <th className="w-26 text-right @max-2xl:hidden">Unit.</th>
            <th className="text-right @2xl:w-28 @max-2xl:w-20">Total</th>
            <th className={shared.canEditPrice ? 'w-46' : 'w-36'}>
              <span className="sr-only">Ações</span>
            </th>
          </tr>
        </thead>
        {/* Rows of their own layer, with icons that aren't clipped, are much cheaper to paint again. */}
        <tbody className="*:isolate [&_svg]:overflow-visible">
          {items.map((item, index) => (
            <LineRow key={item.productId} item={item} index={index} isSelected={index === selected} {...shared} />
          ))}
        </tbody>
      </table>
    </div>
  );
});

const LineRow = memo(function LineRow({ item, index, isSelected, select, run, canEditPrice }: LineProps) {
  const row = useKeptInSight<HTMLTableRowElement>(item, isSelected);
  const isWeighed = isWeighedProduct(item.product);
  // Tab passes through the selected line alone, or the footer would lie hundreds of stops away.
  const controls = { item, run, tabIndex: isSelected ? 0 : -1 };
  return (
    <tr
      ref={row}
      aria-selected={isSelected}
      onClick={() => select(index)}
      className={`h-14 ${isSelected ? 'bg-accent-soft shadow-[inset_3px_0_0_var(--color-accent)]' : 'even:bg-canvas/70'}`}
    >
      <td className="pr-2 pl-5 text-ink-faint @max-2xl:hidden">{index + 1}</td>
      <td className="max-w-0 pr-2 @max-2xl:pl-5">
        <LineName item={item} />
      </td>
      <td className="text-center">
        {isWeighed ? (
          <span className="money text-base">{formatWeight(item.quantity, item.product)}</span>
        ) : (
          <QuantityStepper {...controls} />
        )}
      </td>
      <td className="pl-2 text-right whitespace-nowrap text-ink-muted @max-2xl:hidden">
        <Amount centavos={shownUnitCentavos(item)} />
        {isWeighed && '/kg'}
      </td>
      <td className="pl-2 text-right">
        <LineTotal item={item} className="text-base" />
      </td>
      <td className="px-3">
        {/* Icons that fade as the selection moves would repaint a long table for ten frames. */}
        <div className="flex justify-end *:transition-none">
          <LineMarks {...controls} canEditPrice={canEditPrice} withKeys />
          <RemoveLineButton {...controls} />
        </div>
      </td>
    </tr>
  );
});
