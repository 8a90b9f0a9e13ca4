import { Trash } from 'lucide-react';
import { parseReaisText } from '../../../data/money.ts';
import { formatNumberBR, parseCommaDecimalText } from '../../../data/numbers.ts';
import { textBinding } from '../../../shell/form/text-binding.ts';
import { MoneyTextField } from '../../../shell/ui/fields/money-text-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { exceedsSold, type ItemRow } from '../item-rows.ts';

interface ItemListProps {
  value: readonly ItemRow[];
  onValueChange: (rows: readonly ItemRow[]) => void;
  emptyText: string;
}

export function ItemList({ value: rows, onValueChange, emptyText }: ItemListProps) {
  if (rows.length === 0) return <p className="rounded-card bg-canvas px-4 py-3 text-ink-muted">{emptyText}</p>;
  return (
    <ul className="divide-y divide-line rounded-card bg-canvas">
      {rows.map((row, index) => (
        <ItemLine
          key={row.key}
          row={row}
          onChange={(typed) => onValueChange(rows.with(index, { ...row, ...typed }))}
          onRemove={() => onValueChange(rows.toSpliced(index, 1))}
        />
      ))}
    </ul>
  );
}

interface ItemLineProps {
  row: ItemRow;
  onChange: (typed: Partial<ItemRow>) => void;
  onRemove: () => void;
}

/** A text that counts as nothing is outlined in red, and so is more than was sold. */
function ItemLine({ row, onChange, onRemove }: ItemLineProps) {
  const { item, quantity, unitValue } = row;
  const text = textBinding({ quantity }, onChange);
  return (
    <li className="flex flex-wrap items-center gap-2 py-2 pr-2 pl-4">
      <div className="min-w-0 flex-1 max-sm:basis-full">
        <p className="truncate font-medium" title={item.descricao}>
          {item.descricao}
        </p>
        <p className="text-xs text-ink-muted">
          {item.ncm ? `NCM ${item.ncm}` : <span className="font-medium text-warning-ink">Sem NCM</span>}
          {item.quantidade_vendida != null && ` · vendido ${formatNumberBR(item.quantidade_vendida)}`}
        </p>
      </div>
      <div className="w-28">
        <TextField
          inputMode="decimal"
          aria-label="Qtd"
          aria-invalid={parseCommaDecimalText(quantity) <= 0 || exceedsSold(row)}
          icon={<span className="text-xs text-ink-faint">Qtd</span>}
          className="text-right"
          {...text('quantity')}
        />
      </div>
      <div className="w-32 max-sm:flex-1">
        <MoneyTextField
          aria-label="R$"
          aria-invalid={parseReaisText(unitValue) === 0}
          value={unitValue}
          onValueChange={(typed) => onChange({ unitValue: typed })}
        />
      </div>
      <IconButton variant="row" label={`Tirar ${item.descricao}`} onClick={onRemove}>
        <Trash />
      </IconButton>
    </li>
  );
}
