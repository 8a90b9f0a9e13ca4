import type { ReactNode } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import type { ItemVendaDetalhe } from '../venda-record.ts';
import { itemName, quantityText } from './sale-texts.ts';

interface ItemLineProps {
  item: ItemVendaDetalhe;
  /** It is about to leave the sale. */
  isStruck?: boolean;
  /** Beside the quantity, or under it where the line is narrow. */
  children?: ReactNode;
}

/** One thing that was sold. */
export function ItemLine({ item, isStruck = false, children }: ItemLineProps) {
  const name = itemName(item);
  return (
    <span className="block min-w-0 flex-1">
      <span className="flex items-center gap-2">
        <span className="truncate font-medium" title={name}>
          {name}
        </span>
        {item.brinde && <Badge tone="success">Brinde</Badge>}
        {item.produtoComboId && <Badge tone="violet">Combo</Badge>}
        <span className={classes('money ml-auto pl-2 font-semibold', isStruck && 'line-through')}>
          {formatCurrency(item.valorTotal)}
        </span>
      </span>
      <span className="flex flex-wrap items-center justify-between gap-x-4 text-ink-muted">
        <span className="tabular-nums">
          {quantityText(item)} × {formatCurrency(item.valorUnitario)}
        </span>
        {children}
      </span>
      {item.observacao && (
        <span className="block text-xs wrap-break-word text-ink-muted italic">{item.observacao}</span>
      )}
    </span>
  );
}
