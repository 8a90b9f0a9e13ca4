import { Trash } from 'lucide-react';
import { memo } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { lineAmounts } from '../pricing/quote-pricing-rules.ts';
import { DescriptionField } from './description-field.tsx';
import { DiscountFields, PriceField, QuantityField } from './line-fields.tsx';
import type { LineProps } from './line-props.ts';

/** A line where there is no room for the table. */
export const LineCard = memo(({ item, travarValor, isRenamed, onRename, updateItem, removeItem }: LineProps) => {
  const fields = { item, travarValor, updateItem };
  return (
    <li className="space-y-3 rounded-control bg-canvas p-3">
      {isRenamed ? (
        <DescriptionField item={item} updateItem={updateItem} onClose={() => onRename(null)} />
      ) : (
        <div className="flex items-center gap-2">
          <button
            type="button"
            title="Editar descrição"
            data-rename
            className="min-h-10 min-w-0 flex-1 text-left text-base font-medium wrap-anywhere"
            onClick={() => onRename(item.id)}
          >
            {item.descricao}
          </button>
          <IconButton label={`Remover ${item.descricao}`} onClick={() => removeItem(item.id)}>
            <Trash />
          </IconButton>
        </div>
      )}
      <div className="grid grid-cols-[2fr_3fr] gap-3">
        <Field label="Qtd">
          <QuantityField {...fields} />
        </Field>
        <Field label="Unitário">
          <PriceField {...fields} />
        </Field>
        <Field label="Desconto" className="col-span-2">
          <DiscountFields {...fields} />
        </Field>
      </div>
      <p className="flex items-baseline justify-between">
        <span className="text-ink-muted">Total:</span>
        <span className="money text-base font-semibold">{formatCentavos(lineAmounts(item).total)}</span>
      </p>
    </li>
  );
});
