import { Tag } from 'lucide-react';
import { useRef, useState } from 'react';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { isOffTablePrice, tablePriceCentavos, withUnitPrice } from './line-changes.ts';
import { LineDialog, type LineEditProps } from './line-dialog.tsx';

export function UnitPriceDialog({ item, onChange, onClose }: LineEditProps) {
  const [typed, setTyped] = useState<number | null>(toCentavos(item.unitPrice));
  const field = useRef<HTMLInputElement>(null);
  const tablePrice = tablePriceCentavos(item);
  const charge = (centavos: number) => onChange((line) => withUnitPrice(line, centavos));
  return (
    <LineDialog
      item={item}
      onClose={onClose}
      icon={<Tag />}
      title="Editar Preço do Item"
      field={field}
      apply={{ label: 'Aplicar', run: () => charge(typed ?? 0), disabled: !typed }}
      undo={isOffTablePrice(item) && { label: 'Restaurar', run: () => charge(tablePrice) }}
    >
      <p className="text-base text-ink-muted">
        Preço de tabela: <span className="money font-semibold text-ink">{formatCentavos(tablePrice)}</span>
      </p>
      <Field label="Novo preço unitário (R$)">
        <MoneyField ref={field} size="lg" value={typed} onValueChange={setTyped} />
      </Field>
    </LineDialog>
  );
}
