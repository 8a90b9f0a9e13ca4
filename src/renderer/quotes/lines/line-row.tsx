import { Pencil, Trash } from 'lucide-react';
import { memo } from 'react';
import { Amount } from '../../shell/ui/amount.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Cell, TableRow } from '../../shell/ui/tables/table.tsx';
import { lineAmounts } from '../pricing/quote-pricing-rules.ts';
import { DescriptionField } from './description-field.tsx';
import { DiscountFields, PriceField, QuantityField } from './line-fields.tsx';
import type { LineProps } from './line-props.ts';

/** A key typed into one of a hundred lines draws that line alone. */
export const LineRow = memo(({ item, travarValor, isRenamed, onRename, updateItem, removeItem }: LineProps) => {
  const fields = { item, travarValor, updateItem };
  return (
    <TableRow className="hover:bg-surface">
      <Cell className="py-1 text-ink max-xl:pr-1">
        {isRenamed ? (
          <DescriptionField item={item} updateItem={updateItem} onClose={() => onRename(null)} />
        ) : (
          <div className="flex items-center gap-1">
            <span className="line-clamp-2 font-medium max-xl:line-clamp-3 wrap-anywhere" title={item.descricao}>
              {item.descricao}
            </span>
            <IconButton
              size="sm"
              variant="row"
              data-rename
              label={`Editar descrição: ${item.descricao}`}
              onClick={() => onRename(item.id)}
            >
              <Pencil />
            </IconButton>
          </div>
        )}
      </Cell>
      <Cell className="px-1 py-1">
        <QuantityField {...fields} />
      </Cell>
      <Cell className="px-1 py-1">
        <PriceField {...fields} />
      </Cell>
      <Cell className="px-1 py-1">
        <DiscountFields {...fields} />
      </Cell>
      <Cell align="right" className="font-semibold text-ink max-xl:px-2">
        <Amount centavos={lineAmounts(item).total} />
      </Cell>
      <Cell className="px-1 py-1">
        <IconButton variant="row" label={`Remover ${item.descricao}`} onClick={() => removeItem(item.id)}>
          <Trash />
        </IconButton>
      </Cell>
    </TableRow>
  );
});
